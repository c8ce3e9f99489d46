#pragma name OutLine/OutLinePrePass
#pragma blend Premultiplied
#include "FullScreen.glsl"

#pragma fragment
uniform vec4 _OutLineColor = vec4(1);
out vec4 result;

// Only what is solid counts, so that a shadow gets no outline.
void main()
{
    result = vec4(_OutLineColor.rgb, 1.0) * step(0.9, texture(_MainTex, vUv).a);
}
