#pragma name Character/Character_Fresnel_emission_alpha
#pragma queue 3000
#pragma blend Premultiplied
#include "Model.glsl"
