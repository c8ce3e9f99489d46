#pragma name Sprites/Skeleton_Gray
#include "Skeleton.glsl"

void main()
{
    result = painted();
    result.rgb = vec3(dot(result.rgb, vec3(0.3, 0.55, 0.15)));
}
