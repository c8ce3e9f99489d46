// The vertex stage of a shader for Graphics.Blit. Include it before the stages begin.
uniform sampler2D _MainTex;
uniform vec4 _MainTex_TexelSize; // 1 / width, 1 / height, width, height
varying vec2 vUv;

#ifdef VERTEX
void main()
{
    vUv = vec2(gl_VertexID & 2, (gl_VertexID << 1) & 2);
    gl_Position = vec4(vUv * 2.0 - 1.0, 0.0, 1.0);
}
#endif
