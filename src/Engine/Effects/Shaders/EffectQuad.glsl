// What the pictures and the shells of effects share. Include it before the stages begin.
#include "View.glsl"
varying vec4 vUv;     // in the atlas, then in the quad from -1 to 1
varying vec4 vColor;
flat varying vec4 vFinish; // glow, cut, place in the noise, growth

#ifdef VERTEX
layout(location = 0) in vec3 aPosition;
layout(location = 1) in vec4 aUv;
layout(location = 2) in vec4 aColor;
layout(location = 3) in vec4 aFinish;

void main()
{
    vUv = aUv;
    vColor = aColor;
    vFinish = aFinish;
    gl_Position = _ViewProjection * vec4(aPosition, 1.0);
}
#else
out vec4 result;

float chance(vec2 cell)
{
    cell = fract(cell * vec2(123.34, 456.21));
    cell += dot(cell, cell + 45.32);
    return fract(cell.x * cell.y);
}

float blots(vec2 place)
{
    vec2 cell = floor(place);
    vec2 share = smoothstep(0.0, 1.0, fract(place));
    float below = mix(chance(cell), chance(cell + vec2(1, 0)), share.x);
    float above = mix(chance(cell + vec2(0, 1)), chance(cell + vec2(1, 1)), share.x);
    return mix(below, above, share.y);
}

// Eats the picture away with a bright edge, and paints it: mid grey becomes the colour, white stays white, black becomes its dark.
vec4 paint(float alpha, float grey)
{
    if (vFinish.y > 0.0)
    {
#ifdef LOW_DETAIL
        // The software renderer goes through both ways of a branch, so every pixel of every picture pays for this.
        vec2 place = vUv.zw * 1.5 + vFinish.z * 31.0;
        vec2 waves = abs(fract(place + 0.7 * abs(fract(place.yx * 0.83) - 0.5)) - 0.5);
        float noise = 0.1 + 0.8 * (waves.x + waves.y);
#else
        float noise = blots(vUv.zw * 3.2 + vFinish.z * 31.0) * 0.7 + blots(vUv.zw * 7.5 + vFinish.z * 17.0) * 0.3;
#endif
        float left = noise - (vFinish.y * 1.15 - 0.08);
        alpha *= smoothstep(-0.03, 0.05, left);
        grey = mix(max(grey, 0.8), grey, smoothstep(0.04, 0.16, left));
    }

    vec3 dark = mix(vColor.rgb * vColor.rgb * 0.45, vec3(0.10, 0.07, 0.13), 0.45);
    vec3 color = mix(dark, vColor.rgb, min(grey * 2.0, 1.0));
    float bright = clamp(grey * 2.0 - 1.0, 0.0, 1.0);
    color = mix(color, vec3(1.0), 0.95 * bright * (0.23 + bright * (0.97 - 0.2 * bright))); // near enough to the power 1.6
    return vec4(color, 1.0 - vFinish.x) * (alpha * vColor.a);
}
#endif
