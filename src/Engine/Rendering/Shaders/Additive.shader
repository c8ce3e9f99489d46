#pragma name Sprites/Additive
#pragma queue 3000
#pragma blend Additive
#pragma depth test
#pragma cull None
#include "Unlit.glsl"

#pragma fragment
out vec4 result;

void main()
{
    result = texture(_MainTex, vUv) * vColor;
}
