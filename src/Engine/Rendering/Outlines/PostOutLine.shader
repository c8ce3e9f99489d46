#pragma name OutLine/PostOutLine
#pragma blend Premultiplied
#include "FullScreen.glsl"

#pragma fragment
out vec4 result;

float solid(vec2 pixels)
{
    return step(0.9, texture(_MainTex, vUv + pixels * _MainTex_TexelSize.xy).a);
}

void main()
{
    float near = 0.0;
    for (int i = 0; i < 8; i++)
        near = max(near, solid(2.5 * vec2(cos(float(i) * 0.7854), sin(float(i) * 0.7854))));
    result = vec4(near * (1.0 - solid(vec2(0))));
}
