#pragma name Character/Character_Lock
#define LOCKED
#include "Model.glsl"
