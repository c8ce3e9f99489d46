#pragma name Sprites/Mesh3D_Lerp
#include "HeadUp.glsl"
uniform vec4 _TopColor = vec4(1);
uniform vec4 _BottomColor = vec4(1);

// The vertices are white at the top and black at the bottom.
void main()
{
    vec4 tint = mix(_BottomColor, _TopColor, vColor.r);
    result = texture(_MainTex, vUv) * vec4(tint.rgb * tint.a, tint.a);
}
