// Pictures in the scene that nothing hides. It ends in the fragment stage.
#pragma queue 3000
#pragma blend Premultiplied
#pragma depth none
#pragma cull None
#include "Unlit.glsl"

#pragma fragment
out vec4 result;
