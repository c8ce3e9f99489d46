#pragma name Scenery/Glow
#pragma queue 2950
#pragma blend Screen
#pragma keywords MIST
#pragma depth test
#pragma cull None
#include "Air.glsl"
varying vec2 vSpot;
flat varying vec2 vShape; // the kind, and how much of it is solid
flat varying vec4 vColor;

#pragma vertex
layout(location = 0) in vec3 aPosition;
layout(location = 1) in vec4 aSpot;
layout(location = 2) in vec4 aColor;

void main()
{
    vSpot = aSpot.xy;
    vShape = aSpot.zw;
    vColor = aColor;
    gl_Position = _ViewProjection * vec4(aPosition, 1.0);
}

#pragma fragment
out vec4 result;

void main()
{
    float away = min(length(vSpot), 1.0);
#ifdef MIST
    result = vec4(vignetted(vColor.rgb), 1.0) * (vColor.a * (1.0 - smoothstep(vShape.y, 1.0, away)));
#else
    float left = vShape.x > 2.5 ? 1.0 - away * away : 1.0 - away;
    float spark = 1.5 * left * left * left * sqrt(left) + smoothstep(0.78, 0.9, left);
    result = vec4(min(vColor.rgb * vColor.a * (abs(vShape.x - 2.0) < 0.5 ? spark : left * left), 1.0), 0.0);
#endif
}
