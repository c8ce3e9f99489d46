// The one shader of figures and props, with outline, team colour, flash and fade.
// In low detail the vertices work out the light, and the floor takes its direct light from the place's floor map.
#pragma keywords LOW_DETAIL FLOOR OUTLINE FIGURE
#include "ModelLight.glsl"
uniform vec4 _MainColor = vec4(1);
uniform vec4 _BlendColor = vec4(0); // its alpha adds to the flash
#ifdef LOW_DETAIL
varying vec4 vColor; // for the screen, and the fade; on the floor the linear light without the map's
#ifdef FLOOR
varying vec3 vMapShare;
varying vec2 vGround;
#endif
#else
varying vec3 vPlace;
varying vec3 vNormal;
varying vec4 vAlbedo; // linear, and how open it lies; the ink of an outline
varying vec3 vGrain;
flat varying vec4 vFinish;
flat varying vec3 vExtra; // flash, fade, is it of the outline
#endif

// A share of the way to white. Added as light, it would burn all shading out of a pale figure.
vec3 flashed(vec3 color, float flash)
{
    return mix(min(color, 1.0), vec3(1.0), min(0.75 * flash, 1.0));
}

#pragma vertex
#include "ModelVertex.glsl"

// The outline is the same mesh turned inside out, pushed outwards by its width and a hair away from the eye.
vec4 project(vec3 world, vec3 normal, float isOutline)
{
    vec4 clip = _ViewProjection * vec4(world, 1.0);
    float pixel = isOutline * clip.w * 2.0 / (750.0 * _Projection[1].y);
    clip += _ViewProjection * vec4(normal * pixel * INK_WIDTH, 0.0);
    vec2 behind = _Projection[2].zw * pixel * 2.8;
    return clip + vec4(clip.xy * (behind.y / clip.w), behind);
}

void main()
{
    mat3x4 part = partMatrix();
    vec3 x = part[0].xyz, y = part[1].xyz, z = part[2].xyz;
    vec3 normal = normalize((aNormal * 2.0 - 1.0) * mat3(cross(y, z), cross(z, x), cross(x, y)) + 1e-15);
    vec3 world = vec4(aPosition, 1.0) * part;
    gl_Position = project(world, normal, aKind.z);

    vec3 place = (_ToPlace * vec4(world, 1.0)).xyz;
    normal = mat3(_ToPlace) * normal;
    vec4 team = instanceData(0);
    float flash = instanceData(1).x + _BlendColor.a, fade = team.a, fog = fogAt(place);
#ifdef BLINKING
    // Never fainter than without blinking.
    fade *= 1.3 + 0.3 * cos(6.2832 * _Time / max(_Period, 0.01));
#endif
    vec3 color = mix(aColor.rgb, team.rgb, aKind.y) * _MainColor.rgb;
#ifdef LOCKED
    color = vec3(0.2, 0.17, 0.3) + 0.08 * dot(color, vec3(0.3, 0.6, 0.1));
#endif
    vec3 ink = mix(mix(INK, color * 0.42, 0.4 + 0.3 * aFinish.z), sqrt(FOG), fog);
    // Near enough to the power 2.2.
    vec4 albedo = vec4(color * color * (0.57 + color * (0.72 - 0.29 * color)), aColor.a);
#if defined(LOW_DETAIL) && defined(FLOOR)
    float level = smoothstep(0.6, 0.9, normal.y);
    vColor = vec4(mix(lightOn(place, normal, albedo, aFinish, 1.0 - level), FOG, fog), 1.0);
    vMapShare = albedo.rgb * level * mix(0.4, 1.0, albedo.a) * (1.0 - 0.25 * aFinish.x) * (1.0 - fog);
    vGround = place.xz;
#elif defined(LOW_DETAIL)
#ifdef OUTLINE
    vColor = vec4(ink, 1.0);
#else
    vColor = vec4(flashed(toScreen(mix(lightOn(place, normal, albedo, aFinish, 1.0), FOG, fog)), flash), fade);
#endif
#ifdef FIGURE
    vColor.rgb = vignettedAt(gl_Position.xy / max(gl_Position.w, 0.01), vColor.rgb);
#endif
#else
    vPlace = place;
    vNormal = normal;
    vAlbedo = aKind.z > 0.5 ? vec4(ink, 1.0) : albedo;
    vGrain = aGrain;
    vFinish = aFinish;
    vExtra = vec3(flash, fade, aKind.z);
#endif
}

#pragma fragment
#include "Noise.glsl"
out vec4 result;

void main()
{
#if defined(LOW_DETAIL) && defined(FLOOR)
    vec4 map = floorMapAt(vGround);
    vec3 color = mix(toScreen(vColor.rgb + vMapShare * map.rgb), _FloorShadeColor, map.a);
    result = vec4(vignetted(color), 1.0);
#elif defined(LOW_DETAIL) && defined(FIGURE)
    result = vec4(vColor.rgb, 1.0) * vColor.a;
#elif defined(LOW_DETAIL)
    result = vec4(vignetted(vColor.rgb), 1.0) * vColor.a;
#else
    vec4 color = vec4(vAlbedo.rgb, vExtra.y);
    if (vExtra.z < 0.5)
    {
        float grain = 1.0 + vFinish.w * (valueNoise(vGrain) * 1.3 + valueNoise(vGrain * 2.3 + 7.0) * 0.7 - 1.0);
        vec3 light = lightOn(vPlace, normalize(vNormal), vAlbedo * vec4(vec3(grain), 1.0), vFinish, 1.0);
        color.rgb = flashed(toScreen(mix(light, FOG, fogAt(vPlace))), vExtra.x);
    }
#ifdef FLOOR
    color.rgb = mix(color.rgb, _FloorShadeColor, floorMapAt(vPlace.xz).a);
#endif
    result = vec4(vignetted(color.rgb), 1.0) * color.a;
#endif
}
