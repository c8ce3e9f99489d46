#pragma name Effect/Picture
#pragma queue 3000
#pragma blend Premultiplied
#pragma depth test
#pragma cull None
#pragma keywords LOW_DETAIL
#include "EffectQuad.glsl"

#pragma fragment
uniform sampler2D _MainTex;

void main()
{
    vec4 texel = texture(_MainTex, vUv.xy);
    result = paint(texel.a, texel.r / max(texel.a, 0.004));
}
