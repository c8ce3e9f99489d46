#pragma name Hidden/Copy
#include "FullScreen.glsl"

#pragma fragment
out vec4 result;

void main()
{
    result = texture(_MainTex, vUv);
}
