#pragma name Character/Character_Fresnel_emission
#include "Model.glsl"
