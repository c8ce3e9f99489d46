// For meshes whose vertex colours are multiplied by alpha already; without alpha they add light. It ends in the fragment stage.
#pragma queue 3000
#pragma blend Premultiplied
#pragma depth test
#pragma cull None
#define PREMULTIPLIED_VERTICES
#include "Unlit.glsl"

#pragma fragment
out vec4 result;

// Until its page has arrived a material has the tiny white texture: nothing is better than white cards.
vec4 painted()
{
    return textureSize(_MainTex, 0).x > 2 ? texture(_MainTex, vUv) * vColor : vec4(0.0);
}
