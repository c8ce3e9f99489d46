#pragma name Hidden/Missing
#pragma cull None
#include "Unlit.glsl"

#pragma fragment
out vec4 result;

void main()
{
    result = vec4(1.0, 0.0, 1.0, 1.0);
}
