// The lights that were submitted to the queue, and the fog of the render settings. All colours are linear.
#include "View.glsl"
uniform vec3 _LightDirection;
uniform vec3 _LightColor;
uniform vec3 _AmbientLight;
uniform int _PointLightCount;
uniform vec4 _PointLights[12]; // place and reach, then colour
uniform vec4 _DistanceFogColor;
uniform vec2 _DistanceFogRange;

vec3 lightAt(vec3 place, vec3 normal)
{
    vec3 light = _AmbientLight + _LightColor * max(dot(normal, _LightDirection), 0.0);
    for (int i = 0; i < _PointLightCount; i++)
    {
        vec4 lamp = _PointLights[i * 2];
        vec3 way = lamp.xyz - place;
        float squared = dot(way, way) + 1e-6;
        float left = max(0.0, 1.0 - squared / (lamp.w * lamp.w));
        float facing = clamp(dot(normal, way) * inversesqrt(squared) * 0.7 + 0.3, 0.0, 1.0);
        light += _PointLights[i * 2 + 1].rgb * (left * left / (1.0 + 0.12 * squared) * facing);
    }

    return light;
}

vec3 throughFog(vec3 color, vec3 place)
{
    float fog = smoothstep(_DistanceFogRange.x, _DistanceFogRange.y, distance(place, _Eye));
    return mix(color, _DistanceFogColor.rgb, fog * _DistanceFogColor.a);
}
