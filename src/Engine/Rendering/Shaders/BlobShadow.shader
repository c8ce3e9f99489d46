#pragma name Sprites/BlobShadow
#pragma queue 2450
#pragma blend Premultiplied
#pragma depth test
#pragma cull None
#include "Unlit.glsl"

#pragma fragment
out vec4 result;

void main()
{
    result = vColor * (1.0 - smoothstep(0.35, 1.0, length(vUv * 2.0 - 1.0)));
}
