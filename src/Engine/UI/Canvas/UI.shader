#pragma name UI/Default
#pragma queue 3000
#pragma blend Premultiplied
#pragma depth none
#pragma cull None
#pragma keywords UI_GRAY UI_SOFTWARE
#if defined(UI_SOFTWARE) && defined(GL_ARB_gpu_shader5)
#extension GL_ARB_gpu_shader5 : enable
#define PICKS_BY_INDEX
#endif
#include "View.glsl"
varying vec2 vUv;
varying vec4 vColor;
varying vec4 vInside; // distance from the left, bottom, right and top edge of the clip area
varying vec2 vRounded; // place from the middle of the rounded clip
flat varying vec4 vFade;
flat varying vec3 vRoundedShape; // half its size, radius
flat varying ivec4 vKind; // paint, texture slot, clip slot, look: see UIVertex

#pragma vertex
uniform vec4 _Clips[192];
layout(location = 0) in vec3 aPosition;
layout(location = 1) in vec2 aUv;
layout(location = 2) in vec4 aColor;
layout(location = 3) in vec4 aKind;

void main()
{
    vKind = ivec4(aKind + 0.5);
    int clip = vKind.z * 4;
    vInside = vec4(aPosition.xy - _Clips[clip].xy, _Clips[clip].zw - aPosition.xy);
    vFade = _Clips[clip + 1];
    vRounded = aPosition.xy - _Clips[clip + 2].xy;
    vRoundedShape = vec3(_Clips[clip + 2].zw, _Clips[clip + 3].x);
    vUv = aUv;
    vColor = vec4(aColor.rgb * aColor.a, aColor.a);
    gl_Position = _ViewProjection * vec4(aPosition, 1.0);
}

#pragma fragment
#include "UILook.glsl"
uniform sampler2D _Glyphs;
uniform sampler2D _Pictures[7];
out vec4 result;

const float Spread = 10.0; // GlyphAtlas.Spread
const float Embolden = 0.35; // blending in gamma space would thin light text on dark ground
const float Sharpen = -0.6; // pictures are drawn at two to four times their size, where smaller copies would blur them

vec4 picture(int slot)
{
#ifdef PICKS_BY_INDEX
    // A software renderer would read all seven pictures for every pixel. It shades one triangle at a time, so it can take an index.
    return texture(_Pictures[slot], vUv, Sharpen);
#else
    if (slot == 0) return texture(_Pictures[0], vUv, Sharpen);
    if (slot == 1) return texture(_Pictures[1], vUv, Sharpen);
    if (slot == 2) return texture(_Pictures[2], vUv, Sharpen);
    if (slot == 3) return texture(_Pictures[3], vUv, Sharpen);
    if (slot == 4) return texture(_Pictures[4], vUv, Sharpen);
    if (slot == 5) return texture(_Pictures[5], vUv, Sharpen);
    return texture(_Pictures[6], vUv, Sharpen);
#endif
}

// Four samples keep thin strokes whole when the text is small.
float glyph(float edge, vec2 right, vec2 up)
{
    vec2 size = vec2(textureSize(_Glyphs, 0));
    float texelsOfPixel = 0.5 * (length(right * size) + length(up * size));
    float slope = max(4.0 * Spread / texelsOfPixel, 0.5 / edge);
    float covered = 0.0;

    // A software renderer comes here for the pixels of pictures too, but leaves a loop as soon as no pixel needs it.
    int tap = 0;
    do
    {
        vec2 offset = ((tap & 1) == 0 ? right : -right) + ((tap & 2) == 0 ? up : -up);
        covered += 0.25 * clamp((textureLod(_Glyphs, vUv + 0.25 * offset, 0.0).r - edge) * slope + 0.5, 0.0, 1.0);
    }
    while (++tap < (vKind.x > 0 ? 4 : 1));
    return covered + Embolden * covered * (1.0 - covered);
}

float unclipped(float pixel)
{
    vec4 shown = clamp((vInside + 0.5 * pixel) / max(vFade, pixel), 0.0, 1.0);
    vec2 past = abs(vRounded) - vRoundedShape.xy + vRoundedShape.z;
    float outside = length(max(past, 0.0)) + min(max(past.x, past.y), 0.0) - vRoundedShape.z;
    return shown.x * shown.y * shown.z * shown.w * (vRoundedShape.z > 0.0 ? clamp(0.5 - outside / pixel, 0.0, 1.0) : 1.0);
}

void main()
{
    vec2 right = dFdx(vUv);
    vec2 up = dFdy(vUv);
    float pixel = max(length(dFdx(vRounded)), 1e-6);
    vec4 color = vColor;
    if (vKind.x == 0)
        color *= picture(vKind.y);
    else if (vKind.x < 255)
        color *= glyph((float(vKind.x) - 0.5) / 255.0, right, up);

    if (vKind.z != 0)
        color *= unclipped(pixel);
    result = withLook(color, vKind.w);
}
