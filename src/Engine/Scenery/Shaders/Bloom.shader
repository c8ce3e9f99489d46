#pragma name Hidden/Bloom
#pragma keywords PICK BLUR
#include "FullScreen.glsl"

#pragma fragment
uniform vec2 _Step;
uniform float _Amount;
out vec4 result;

void main()
{
    vec3 sum = vec3(0);
#if defined(PICK)
    // What is brighter than the amount.
    for (int i = 0; i < 4; i++)
    {
        vec3 color = textureLod(_MainTex, vUv + (vec2(i & 1, i >> 1) - 0.5) * _Step, 0.0).rgb;
        sum += color * 0.25 * max(0.0, (max(color.r, max(color.g, color.b)) - _Amount) / (1.0 - _Amount));
    }
#elif defined(BLUR)
    // A bell whose deviation is one and a half steps; the amount says how much of the sharper source stays.
    const float WEIGHTS[4] = float[](0.2707, 0.2167, 0.1113, 0.0366);
    for (int y = -3; y <= 3; y++)
    {
        for (int x = -3; x <= 3; x++)
            sum += textureLod(_MainTex, vUv + vec2(x, y) * _Step, 0.0).rgb * WEIGHTS[abs(x)] * WEIGHTS[abs(y)];
    }
    sum = mix(sum, textureLod(_MainTex, vUv, 0.0).rgb, _Amount);
#else
    sum = texture(_MainTex, vUv).rgb * _Amount;
#endif
    result = vec4(sum, 1.0);
}
