#pragma name Sprites/Skeleton
#include "Skeleton.glsl"
uniform vec4 _BlendColor = vec4(0);

void main()
{
    result = painted();
    result.rgb = mix(result.rgb, _BlendColor.rgb * result.a, _BlendColor.a);
}
