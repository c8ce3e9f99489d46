#pragma name Scene/Grass
#pragma cull None
#include "View.glsl"
uniform sampler2D _MainTex;
uniform sampler2D _AlphaTex;
uniform vec4 _Color = vec4(1);
uniform float _Height = 1;
uniform float _Width = 1;
uniform vec4 _Wind = vec4(0); // how far the tips sway; w is the speed
varying vec2 vUv;

#pragma vertex
#include "Instance.glsl"
layout(location = 0) in vec3 aPosition;
layout(location = 1) in vec2 aUv;
layout(location = 2) in vec2 aSway; // share of the wind, phase
layout(location = 3) in vec2 aGrow; // widths to the right, heights upwards

void main()
{
    vUv = aUv;
    vec3 place = toWorld(vec4(aPosition, 1.0)) + vec3(aGrow.x * _Width, aGrow.y * _Height, 0.0);
    place += _Wind.xyz * aSway.x * aSway.x * sin(_Time * _Wind.w + aSway.y * 6.283);
    gl_Position = _ViewProjection * vec4(place, 1.0);
}

#pragma fragment
out vec4 result;

void main()
{
    if (texture(_AlphaTex, vUv).a < 0.5)
    {
        discard;
    }

    vec4 picture = texture(_MainTex, vUv);
    result = vec4(picture.rgb / max(picture.a, 0.01) * _Color.rgb, 1.0);
}
