#pragma name Character/Character_Fresnel_emission_alpha_by_time
#pragma queue 3000
#pragma blend Premultiplied
#define BLINKING
uniform float _Period = 1;
#include "Model.glsl"
