#pragma name Effect/Shell
#pragma blend Premultiplied
#pragma depth test
#pragma cull None
#pragma keywords GLASS SCALES COMBS SIGNS ICE
#include "EffectQuad.glsl"

#pragma fragment
// Each pattern gives alpha and grey from longitude and latitude, and from how near the rim of the ball the point is seen.
vec2 scales(vec2 place, float rim)
{
    float row = floor(place.y * 3.31);
    float up = fract(place.y * 3.31);
    float x = place.x / 6.2832 * max(4.0, floor(13.0 * cos((row + 0.5) / 3.31))) + mod(row, 2.0) * 0.5;
    float across = abs(fract(x) - 0.5) * 2.0;
    float face = 0.42 + chance(vec2(row, floor(x))) * 0.22 + 0.22 * (1.0 - up);
    return vec2(0.5 + 0.45 * rim, mix(0.18, face, smoothstep(-0.05, 0.12, 1.17 - up - across * across * 0.55)));
}

vec2 combs(vec2 place, float rim)
{
    const vec2 tile = vec2(1.0, 1.732);
    place *= vec2(2.9, 3.3486);
    vec2 first = mod(place, tile) - tile * 0.5;
    vec2 second = mod(place + tile * 0.5, tile) - tile * 0.5;
    vec2 nearest = abs(dot(first, first) < dot(second, second) ? first : second);
    float line = smoothstep(0.40, 0.48, max(nearest.x, dot(nearest, vec2(0.5, 0.866))));
    return vec2(line * (0.35 + 0.6 * rim), 0.5 + 0.45 * line);
}

vec2 signs(vec2 place)
{
    place *= vec2(5.0, 2.6);
    float band = 1.0 - smoothstep(0.02, 0.06, abs(fract(place.y) - 0.5));
    band *= step(0.35, chance(floor(place))) * step(0.3, fract(place.x));
    return vec2(band * 0.9, 0.5 + 0.5 * band);
}

vec2 ice(vec2 place, float rim)
{
    place *= vec2(2.2, 2.6);
    float nearest = 9.0, next = 9.0, tone = 0.0;
    for (int i = 0; i < 9; i++)
    {
        vec2 cell = floor(place) + vec2(i % 3 - 1, i / 3 - 1);
        float away = distance(place, cell + vec2(chance(cell), chance(cell + 7.0)) * 0.9);
        tone = away < nearest ? chance(cell + 3.0) : tone;
        next = min(next, max(nearest, away));
        nearest = min(nearest, away);
    }

    float line = 1.0 - smoothstep(0.02, 0.10, next - nearest);
    return vec2(0.42 + 0.5 * rim + 0.3 * line, 0.45 + 0.3 * tone + 0.4 * line);
}

void main()
{
    float radius = dot(vUv.zw, vUv.zw);
    float facing = sqrt(max(0.0, 1.0 - radius));
    vec3 normal = vec3(vUv.zw, -facing) * mat3(_View);
    float belowTop = vFinish.w * 2.2 - 1.1 - normal.y;
    float aboveGround = normal.y + vUv.x;
    if (radius > 1.0 || belowTop < 0.0 || aboveGround < 0.0)
        discard;

    vec3 turned = vec3(mat2(cos(vUv.y), -sin(vUv.y), sin(vUv.y), cos(vUv.y)) * normal.xz, normal.y).xzy;
    vec2 place = vec2(atan(turned.x, turned.z), asin(clamp(turned.y, -1.0, 1.0)));
    float rim = pow(max(1.0 - facing, 1e-5), 2.2);
#if defined(SCALES)
    vec2 surface = scales(place, rim);
#elif defined(COMBS)
    vec2 surface = combs(place, rim);
#elif defined(SIGNS)
    vec2 surface = signs(place);
#elif defined(ICE)
    vec2 surface = ice(place, rim);
#else
    float shine = smoothstep(0.90, 0.97, dot(turned, normalize(vec3(-0.5, 0.75, -0.6) * mat3(_View))));
    vec2 surface = vec2(shine * 0.9, max(0.5 + 0.35 * rim, shine));
#endif

    float alpha = max(surface.x, 0.10 + 0.85 * rim) * (1.0 - smoothstep(0.985, 1.0, radius));
    float edge = vFinish.w < 0.99 ? 1.0 - smoothstep(0.0, 0.09, belowTop) : 0.0;
    result = paint(min(1.0, max(alpha, edge * 0.9)) * (0.5 + 0.5 * smoothstep(0.0, 0.12, aboveGround)), max(surface.y, edge));
}
