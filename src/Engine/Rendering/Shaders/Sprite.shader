#pragma name Sprites/Default
#pragma queue 3000
#pragma blend Premultiplied
#pragma depth test
#pragma cull None
#include "Unlit.glsl"

#pragma fragment
uniform float _Brightness = 1;
uniform vec4 _BlendColor = vec4(0); // its alpha says how far it covers the picture
out vec4 result;

void main()
{
    result = texture(_MainTex, vUv) * vColor;
    result.rgb = mix(min(result.rgb * _Brightness, result.a), _BlendColor.rgb * result.a, _BlendColor.a);
}
