#pragma name Sprites/Clipped
#pragma queue 3000
#pragma blend Premultiplied
#pragma depth test
#pragma cull None
#include "Unlit.glsl"

#pragma fragment
uniform vec4 _ClipArea = vec4(-1e9, -1e9, 1e9, 1e9); // left, bottom, right, top in the world
out vec4 result;

void main()
{
    vec2 inside = step(_ClipArea.xy, vWorld) * step(vWorld, _ClipArea.zw);
    result = texture(_MainTex, vUv) * vColor * inside.x * inside.y;
}
