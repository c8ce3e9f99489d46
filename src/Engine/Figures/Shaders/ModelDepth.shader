#pragma name Hidden/ModelDepth
#include "View.glsl"

#pragma vertex
#include "ModelVertex.glsl"

void main()
{
    gl_Position = _ViewProjection * vec4(vec4(aPosition, 1.0) * partMatrix(), 1.0);
}

#pragma fragment
out vec4 result;

void main()
{
    result = vec4(1);
}
