#pragma name UI/Plain
#pragma queue 3000
#pragma blend Premultiplied
#pragma depth none
#pragma cull None
#pragma keywords UI_PICTURE
// What UI/Default draws for one picture or a bare colour that nothing clips, at a fraction of a software renderer's work.
#include "View.glsl"
varying vec2 vUv;
varying vec4 vColor;
flat varying int vLook;

#pragma vertex
layout(location = 0) in vec3 aPosition;
layout(location = 1) in vec2 aUv;
layout(location = 2) in vec4 aColor;
layout(location = 3) in vec4 aKind;

void main()
{
    vLook = int(aKind.w + 0.5);
    vUv = aUv;
    vColor = vec4(aColor.rgb * aColor.a, aColor.a);
    gl_Position = _ViewProjection * vec4(aPosition, 1.0);
}

#pragma fragment
#include "UILook.glsl"
uniform sampler2D _MainTex;
out vec4 result;

const float Sharpen = -0.6; // as in UI/Default

void main()
{
#ifdef UI_PICTURE
    result = withLook(vColor * texture(_MainTex, vUv, Sharpen), vLook);
#else
    result = withLook(vColor, vLook);
#endif
}
