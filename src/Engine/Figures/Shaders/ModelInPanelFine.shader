#pragma name Character/Character_Fresnel_emission_normal_alpha_UI
#include "Model.glsl"
