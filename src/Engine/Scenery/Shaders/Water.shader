#pragma name Scenery/Water
#pragma queue 2200
#pragma cull None
#pragma keywords LOW_DETAIL
#include "Air.glsl"
varying vec3 vPlace;
varying vec3 vColor;

#pragma vertex
#include "ModelVertex.glsl"

void main()
{
    vPlace = aPosition;
    vColor = pow(aColor.rgb, vec3(2.2));
    gl_Position = _ViewProjection * vec4(toWorld(vec4(aPosition, 1.0)), 1.0);
}

#pragma fragment
#include "Lamps.glsl"
#include "Noise.glsl"
uniform vec4 _Wave; // frequency, slope, width of the lines, their strength
uniform vec3 _Foam;
out vec4 result;

float heightAt(vec2 point)
{
    float time = _Time * 0.25 + 2.3;
    point *= _Wave.x;
    return valueNoise(vec3(point, time)) * 0.68 + valueNoise(vec3(point * 2.1 + 3.0, time * 1.3)) * 0.32;
}

void main()
{
    float height = heightAt(vPlace.xz);
    float lines = _Wave.w * (1.0 - smoothstep(0.0, _Wave.z, abs(height - 0.5)));
    vec3 body = vColor * (0.75 + 0.7 * smoothstep(0.3, 0.75, height));
#ifdef LOW_DETAIL
    vec3 light = SKY + floorMapAt(vPlace.xz).rgb;
    vec3 color = (body + _Foam * lines * 0.3) * light + SKY * 0.04;
#else
    const float STEP = 0.05;
    const vec3 SMEAR = vec3(1.0, 0.9, 0.35);
    vec2 slope = (height - vec2(heightAt(vPlace.xz + vec2(STEP, 0)), heightAt(vPlace.xz + vec2(0, STEP)))) * _Wave.y;
    vec3 normal = normalize(vec3(slope.x, STEP, slope.y));
    vec3 toEye = normalize(EYE - vPlace);
    vec3 mirrored = reflect(-toEye, normal);
    lines *= smoothstep(0.35, 0.7, valueNoise(vec3(vPlace.xz * _Wave.x * 0.45 + 11.0, _Time * 0.1 + 0.92)));

    vec3 lamps = vec3(0);
    vec3 glints = vec3(0);
    for (int i = 0; i < _LampCount; i++)
    {
        vec3 way = _Lamps[2 * i].xyz - vPlace;
        float squared = dot(way, way);
        float left = max(0.0, 1.0 - squared * _Lamps[2 * i].w / 1.5);
        vec3 lamp = _Lamps[2 * i + 1].rgb * (left * left);
        lamps += lamp / (1.0 + squared * 0.16);
        glints += lamp * 0.35 * pow(max(dot(normalize(mirrored * SMEAR), normalize(way * SMEAR)), 1e-6), 40.0);
    }

    float sun = sunAt(vPlace, vec3(0, 1, 0));
    vec3 daylight = SKY + SUN * 0.5 * sun;
    vec3 color = body * (daylight + lamps * 1.6) + glints + _Foam * lines * (daylight * 0.8 + lamps * 1.2);
    float grazing = 1.0 - saturate(dot(normal, toEye));
    color = mix(color, surroundings(normalize(mirrored + vec3(0, 1.2, 0))), 0.03 + 0.6 * grazing * grazing * grazing * grazing);
    color += SUN * sun * pow(max(dot(mirrored, SUN_DIRECTION), 1e-6), 40.0) * 0.25;
#endif
    result = vec4(vignetted(toScreen(mix(color, FOG, fogAt(vPlace)))), 1.0);
}
