// The atmosphere of the place that a camera looks at. Places and directions are in the scenery's own space.
#include "View.glsl"
uniform mat4 _ToPlace;
uniform vec4 _Air[13];
#define EYE _Air[0].xyz
#define SUN_DIRECTION _Air[1].xyz
#define SUN _Air[2].rgb
#define SKY _Air[3].rgb
#define GROUND _Air[4].rgb
#define SHADE _Air[5].rgb
#define RIM_DIRECTION _Air[6].xyz
#define RIM _Air[7].rgb
#define INK _Air[8].rgb
#define INK_WIDTH _Air[8].w
#define FOG _Air[9].rgb
#define FOG_SHAPE _Air[10]
#define VIGNETTE _Air[11]
#define VIGNETTE_RANGE _Air[12].xy

float saturate(float x)
{
    return clamp(x, 0.0, 1.0);
}

float fogAt(vec3 place)
{
    float fog = smoothstep(FOG_SHAPE.x, FOG_SHAPE.y, distance(place, EYE)) * FOG_SHAPE.z;
    return saturate(fog * (1.0 + 0.5 * exp(-max(place.y, 0.0) * FOG_SHAPE.w)));
}

// The painted sky that glossy things mirror.
vec3 surroundings(vec3 direction)
{
    return mix(GROUND * 0.55, SKY * 1.15, smoothstep(-0.25, 0.55, direction.y))
        + SUN * (0.55 * exp(-abs(direction.y - 0.12) * 7.0) + 2.2 * smoothstep(0.8, 0.97, dot(direction, SUN_DIRECTION)));
}

// From linear light to the screen, through a soft shoulder.
vec3 toScreen(vec3 light)
{
    vec3 toned = clamp(light * (1.28 + light * 0.1536) / (1.0 + light * 0.55), 0.0, 1.0);
#ifdef LOW_DETAIL
    vec3 root = sqrt(toned);
    return root * (1.2 + root * (0.14 * root - 0.34));
#else
    return pow(toned, vec3(1.0 / 2.2));
#endif
}

// Each surface darkens itself towards the corners, which spares a pass over the whole picture. The spot goes from -1 to 1.
vec3 vignettedAt(vec2 spot, vec3 color)
{
    float away = length(spot * vec2(0.72, 0.78));
    return mix(color, VIGNETTE.rgb, VIGNETTE.a * smoothstep(VIGNETTE_RANGE.x, VIGNETTE_RANGE.y, away));
}

#ifdef FRAGMENT
vec3 vignetted(vec3 color)
{
    return vignettedAt(gl_FragCoord.xy * _TargetSize.zw * 2.0 - 1.0, color);
}
#endif
