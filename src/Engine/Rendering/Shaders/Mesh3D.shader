#pragma name Sprites/Mesh3D
#include "HeadUp.glsl"

void main()
{
    result = texture(_MainTex, vUv) * vColor;
}
