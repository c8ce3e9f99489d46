// The lamps of a place, the shadow of its sun and the map of its floor.
#include "Air.glsl"
uniform int _LampCount;
uniform vec4 _Lamps[52]; // place and one over the squared reach, then colour
#ifdef LOW_DETAIL
// A fixed count unrolls, which halves what lamps cost on the software renderer. Those that are not there are black.
#define LAMP_COUNT 10
#else
#define LAMP_COUNT _LampCount
#endif
uniform int _ShadowTaps;
uniform vec4 _ShadowSpots[12];
uniform mat4 _ToShadow;
uniform sampler2DShadow _ShadowMap;
uniform sampler2D _FloorMap;
uniform vec4 _FloorArea;
uniform vec3 _FloorShadeColor;

// How much of the sun reaches a place.
float sunAt(vec3 place, vec3 normal)
{
#ifdef LOW_DETAIL
    return 1.0;
#else
    vec3 spot = (_ToShadow * vec4(place + normal * 0.05, 1.0)).xyz * 0.5 + 0.5;
    if (_ShadowTaps == 0 || any(greaterThan(abs(spot - 0.5), vec3(0.498))))
        return 1.0;

    float lit = 0.0;
    for (int i = 0; i < _ShadowTaps; i++)
        lit += textureLod(_ShadowMap, spot + _ShadowSpots[i].xyz, 0.0);
    return lit / float(_ShadowTaps);
#endif
}

// What sun and lamps give to level ground there, worked out beforehand; the alpha is the soft shadow of the props.
vec4 floorMapAt(vec2 ground)
{
    vec4 stored = textureLod(_FloorMap, (ground - _FloorArea.xy) * _FloorArea.zw, 0.0);
    return vec4(stored.rgb * stored.rgb * 4.0, stored.a);
}
