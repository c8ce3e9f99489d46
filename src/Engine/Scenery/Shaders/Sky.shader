#pragma name Scenery/Sky
#pragma queue 2300
#pragma depth test
#pragma cull None
#pragma keywords PLAIN
#include "Air.glsl"
varying vec3 vDirection;

#pragma vertex
layout(location = 0) in vec3 aPosition; // a corner of the picture

void main()
{
    vec3 ahead = vec3((aPosition.xy - _Projection[2].xy) / vec2(_Projection[0].x, _Projection[1].y), 1.0);
    vDirection = mat3(_ToPlace) * (ahead * mat3(_View));
    gl_Position = vec4(aPosition.xy, 1.0, 1.0);
}

#pragma fragment
uniform vec4 _Sky[6];
#define LOW _Sky[0].rgb
#define STARS _Sky[0].w
#define MIDDLE _Sky[1].rgb
#define CLOUDS _Sky[1].w
#define TOP _Sky[2].rgb
#define SUNSET _Sky[3].rgb
#define SUNSET_WIDTH _Sky[3].w
#define MOON _Sky[4].rgb
#define MOON_SIZE _Sky[4].w
#define MOON_DIRECTION _Sky[5].xyz
out vec4 result;

float chance(vec2 point)
{
    point = fract(point * vec2(123.34, 456.21));
    point += dot(point, point + 45.32);
    return fract(point.x * point.y);
}

float flatNoise(vec2 point)
{
    vec2 cell = floor(point);
    vec2 f = smoothstep(0.0, 1.0, point - cell);
    return mix(mix(chance(cell), chance(cell + vec2(1, 0)), f.x), mix(chance(cell + vec2(0, 1)), chance(cell + 1.0), f.x), f.y);
}

// A point of the sky is its angle from the north and its height.
float stars(vec2 point)
{
    vec2 cell = floor(point * 60.0);
    float star = chance(cell);
    vec2 offset = fract(point * 60.0) - 0.5 - (vec2(chance(cell + 3.0), chance(cell + 9.0)) - 0.5) * 0.7;
    return step(0.8, star) * (1.0 - smoothstep(0.0, 0.1, length(offset))) * smoothstep(0.08, 0.3, point.y) * (3.0 * star - 2.0);
}

float clouds(vec2 point)
{
    point.x += 0.3 * sin(_Time * 0.005);
    float noise = 0.6 * flatNoise(point * vec2(5, 42)) + 0.3 * flatNoise(point * vec2(12, 90)) + 0.1 * flatNoise(point * vec2(30, 160));
    return smoothstep(0.5, 0.66, noise) * smoothstep(0.0, 0.05, point.y) * (1.0 - smoothstep(0.2, 0.42, point.y));
}

float crater(vec2 point, vec2 middle, float radius)
{
    return 1.0 - smoothstep(radius * 0.72, radius, distance(point, middle));
}

vec3 withMoon(vec3 color, vec3 direction)
{
    float away = distance(direction, MOON_DIRECTION) / MOON_SIZE;
    vec2 face = vec2(dot(direction, normalize(cross(vec3(0, 1, 0), MOON_DIRECTION))), direction.y - MOON_DIRECTION.y) / MOON_SIZE;
    float dark = 0.1 * crater(face, vec2(-0.3, 0.2), 0.3) + 0.1 * crater(face, vec2(0.35, -0.25), 0.22)
        + 0.08 * crater(face, vec2(0.2, 0.45), 0.16);
    return mix(MOON * (1.0 - dark), color + MOON * 0.22 * exp(-away * 0.8), smoothstep(0.96, 1.0, away));
}

void main()
{
#ifdef PLAIN
    vec3 color = toScreen(FOG);
#else
    vec3 direction = normalize(vDirection);
    vec2 point = vec2(atan(direction.x, direction.z), direction.y);
    vec3 color = mix(mix(LOW, MIDDLE, smoothstep(-0.02, 0.16, point.y)), TOP, smoothstep(0.1, 0.46, point.y));
    color += SUNSET * exp(-pow(max(point.y, 1e-6) / 0.09, 1.4) - point.x * point.x / (SUNSET_WIDTH * SUNSET_WIDTH));
    color += vec3(1.0, 0.95, 0.85) * STARS * stars(point);
    color = mix(color, mix(MIDDLE, LOW + SUNSET * 0.9, 0.6) * 1.08, CLOUDS * clouds(point));
    if (MOON_SIZE > 0.0)
        color = withMoon(color, direction);
#endif
    result = vec4(vignetted(min(color, 1.0)), 1.0);
}
