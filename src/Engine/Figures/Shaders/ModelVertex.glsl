// The vertex of a model, and what each copy brings along: the team's colour and the fade, the flash, then a matrix for each part.
#include "Instance.glsl"
layout(location = 0) in vec3 aPosition;
layout(location = 1) in vec3 aGrain;
layout(location = 2) in vec3 aNormal; // 0 to 1
layout(location = 3) in vec4 aColor; // sRGB, and how open it lies
layout(location = 4) in vec4 aFinish; // gloss, metal, glow, grain
layout(location = 5) in vec3 aKind; // part; is it of the team, of the outline

mat3x4 partMatrix()
{
    return instanceMatrix(2 + 3 * int(aKind.x));
}
