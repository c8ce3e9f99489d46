// The vertex stage of shaders for the plain vertex. Include it before the stages begin. The colour comes out multiplied by alpha.
#include "View.glsl"
uniform sampler2D _MainTex;
uniform vec4 _MainTex_ST = vec4(1, 1, 0, 0);
uniform vec4 _Color = vec4(1);
varying vec2 vUv;
varying vec4 vColor;
varying vec2 vWorld;

#ifdef VERTEX
#include "Instance.glsl"
layout(location = 0) in vec3 aPosition;
layout(location = 1) in vec2 aUv;
layout(location = 2) in vec4 aColor;

void main()
{
#ifdef PREMULTIPLIED_VERTICES
    vColor = aColor * vec4(_Color.rgb * _Color.a, _Color.a);
#else
    vec4 color = aColor * _Color;
    vColor = vec4(color.rgb * color.a, color.a);
#endif
    vUv = aUv * _MainTex_ST.xy + _MainTex_ST.zw;
    vec3 world = toWorld(vec4(aPosition, 1.0));
    vWorld = world.xy;
    gl_Position = _ViewProjection * vec4(world, 1.0);
}
#endif
