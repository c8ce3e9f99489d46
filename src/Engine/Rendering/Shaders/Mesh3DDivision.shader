#pragma name Sprites/Mesh3D_Division
#include "HeadUp.glsl"

// The smaller copies of the picture would blur a hairline away.
void main()
{
    result = textureLod(_MainTex, vUv, 0.0) * vColor;
}
