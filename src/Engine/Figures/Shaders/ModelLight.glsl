// The light that a model's surface sends to the eye: sun, sky, lamps, gloss, rim and glow.
#include "Lamps.glsl"
uniform vec4 _Emission = vec4(0);

// The albedo's alpha says how open the spot lies; the finish is gloss, metal and glow. Sun and lamps count by the share "direct".
vec3 lightOn(vec3 place, vec3 normal, vec4 albedo, vec4 finish, float direct)
{
    vec3 toEye = normalize(EYE - place);
    float open = albedo.a, gloss = finish.x;

    float sun = sunAt(place, normal);
    float day = saturate((dot(normal, SUN_DIRECTION) + 0.3) / 1.3);
    day = day * day * (1.6 - 0.6 * day) * mix(0.12, 1.0, sun);
    vec3 dusk = vec3(0.1, 0.045, 0.025) * smoothstep(0.0, 0.25, day) * (1.0 - smoothstep(0.25, 0.7, day));

    vec3 lamps = vec3(0);
    vec3 shine = SUN * sun * 1.3 * pow(max(dot(normal, normalize(toEye + SUN_DIRECTION)), 1e-6), exp2(3.0 + 6.0 * gloss));
    float sharpness = exp2(3.0 + 5.0 * gloss);
    for (int i = 0; i < LAMP_COUNT; i++)
    {
        vec3 way = _Lamps[2 * i].xyz - place;
        float squared = dot(way, way) + 1e-6;
        float left = max(0.0, 1.0 - squared * _Lamps[2 * i].w);
        way *= inversesqrt(squared);
        vec3 lamp = _Lamps[2 * i + 1].rgb * (left * left / (1.0 + squared * 0.12));
        lamps += lamp * saturate(dot(normal, way) * 0.7 + 0.3);
#ifndef LOW_DETAIL
        if (left > 0.0)
            shine += lamp * pow(max(dot(normal, normalize(way + toEye)), 1e-6), sharpness);
#endif
    }

    shine *= gloss * gloss;
    vec3 light = (SUN * (day + dusk) * mix(0.45, 1.0, open) + lamps * mix(0.35, 1.0, open)) * direct
        + mix(GROUND, SKY, normal.y * 0.5 + 0.5) * mix(SHADE, vec3(1), open);

    float facing = saturate(dot(normal, toEye));
    float edge = (1.0 - facing) * (1.0 - facing);
    vec3 mirrored = surroundings(reflect(-toEye, normal)) * mix(0.35, 1.0, open);
    vec3 paint = albedo.rgb * light * (1.0 - 0.25 * gloss) + mirrored * gloss * (0.05 + 0.55 * edge * edge) + shine * open;
    vec3 color = mix(paint, albedo.rgb * (mirrored * 1.25 + light * 0.38 + shine), finish.y);
    float rim = edge * sqrt(1.0 - facing) * saturate(dot(normal, RIM_DIRECTION) * 0.8 + 0.35) * mix(0.25, 1.0, open);
    color += RIM * rim * (0.35 + albedo.rgb);
    return mix(color, albedo.rgb * (1.05 + 0.6 * facing), finish.z) + _Emission.rgb * _Emission.a;
}
