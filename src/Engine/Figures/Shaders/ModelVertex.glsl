// The vertex of a model, and what each copy brings along: the team's colour and the fade, the flash, then a matrix for each part.
#include "Instance.glsl"
#include "ModelBytes.glsl"
layout(location = 0) in vec3 aPosition;
layout(location = 1) in vec3 aGrain;

mat3x4 partMatrix()
{
    return instanceMatrix(2 + 3 * int(aKind.x));
}
