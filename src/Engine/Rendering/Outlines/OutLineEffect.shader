#pragma name OutLine/OutLineEffect
#pragma keywords BLUR
#include "FullScreen.glsl"

#pragma fragment
uniform vec2 _offsets;
uniform sampler2D _BlurTex;
uniform float _OutlineStrength;
out vec4 result;

void main()
{
#ifdef BLUR
    const float WEIGHTS[3] = float[](0.4, 0.2, 0.1);
    result = vec4(0);
    for (int i = -2; i <= 2; i++)
        result += texture(_MainTex, vUv + float(i) * _offsets * _MainTex_TexelSize.xy) * WEIGHTS[abs(i)];
#else
    // What the blur has spread beyond the silhouettes, as added light.
    result = vec4(texture(_BlurTex, vUv).rgb * (1.0 - texture(_MainTex, vUv).a) * _OutlineStrength, 0.0);
#endif
}
