#pragma name Mesh/Lit
#include "View.glsl"
uniform sampler2D _MainTex;
uniform vec4 _MainTex_ST = vec4(1, 1, 0, 0);
uniform vec4 _Color = vec4(1);
varying vec2 vUv;
varying vec3 vColor;
varying vec3 vPlace;
varying vec3 vNormal;

#pragma vertex
#include "Instance.glsl"
layout(location = 0) in vec3 aPosition;
layout(location = 1) in vec2 aUv;
layout(location = 2) in vec4 aColor;
layout(location = 3) in vec3 aNormal;

void main()
{
    vUv = aUv * _MainTex_ST.xy + _MainTex_ST.zw;
    vColor = aColor.rgb * _Color.rgb;
    vPlace = toWorld(vec4(aPosition, 1.0));
    vNormal = toWorld(vec4(aNormal, 0.0));
    gl_Position = _ViewProjection * vec4(vPlace, 1.0);
}

#pragma fragment
#include "Lights.glsl"
out vec4 result;

void main()
{
    vec3 color = pow(texture(_MainTex, vUv).rgb * vColor, vec3(2.2)) * lightAt(vPlace, normalize(vNormal));
    result = vec4(pow(throughFog(color, vPlace), vec3(1.0 / 2.2)), 1.0);
}
