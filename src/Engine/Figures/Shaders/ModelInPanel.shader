#pragma name Character/Character_Fresnel_emission_alpha_UI
#include "Model.glsl"
