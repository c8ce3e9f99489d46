#pragma name Effect/Mesh
#pragma blend Premultiplied
#include "View.glsl"
varying vec3 vNormal;
varying vec3 vToEye;
varying vec4 vColor; // with the light that reaches it as alpha
varying vec4 vTint;
varying vec3 vFinish; // glow, ghost, outline

#pragma vertex
#include "Instance.glsl"
layout(location = 0) in vec3 aPosition;
layout(location = 2) in vec4 aNormal;
layout(location = 3) in vec4 aColor;
layout(location = 4) in vec4 aFinish;
layout(location = 5) in vec4 aUse;

#ifndef MESH
#define instanceData(i) vec4(1.0)
#endif

void main()
{
    const float outlinePixels = 1.1;
    vec3 place = toWorld(vec4(aPosition, 1.0));
    vNormal = normalize(toWorld(vec4(aNormal.xyz * 2.0 - 1.0, 0.0)));
    vec4 seen = _View * vec4(place, 1.0);
    bool orthographic = _Projection[2][3] == 0.0;
    float pixel = 2.0 * _TargetSize.w / _Projection[1][1] * (orthographic ? 1.0 : seen.z);
    seen.xyz += (mat3(_View) * vNormal * outlinePixels + vec3(0.0, 0.0, 2.5)) * pixel * aUse.z;

    vToEye = orthographic ? vec3(0.0, 0.0, -1.0) * mat3(_View) : _Eye - place;
    vColor = aColor;
    vTint = instanceData(3);
    vFinish = vec3(aFinish.z, instanceData(4).x, aUse.z);
    gl_Position = _Projection * seen;
}

#pragma fragment
out vec4 result;

void main()
{
    vec3 normal = normalize(vNormal);
    float tinted = vFinish.y > 0.0 ? 0.9 : 0.0;
    float sun = clamp(dot(normal, normalize(vec3(-0.45, 0.75, -0.5))) * 0.6 + 0.45, 0.0, 1.0);
    float rim = 1.0 - min(abs(dot(normal, normalize(vToEye))), 1.0);
    rim *= rim;

    vec3 color = vColor.rgb * mix(vec3(0.50, 0.42, 0.66), vec3(1.12, 1.04, 0.94), sun) * mix(0.6, 1.0, vColor.a);
    color = mix(color + rim * vec3(0.20, 0.14, 0.26), vColor.rgb * 1.15, vFinish.x);
    color = mix(color, vTint.rgb * (0.42 + 0.62 * sun) + rim * 0.45 * mix(vTint.rgb, vec3(1.0), 0.5), tinted);
    vec3 ink = mix(vec3(0.10, 0.07, 0.13), mix(vColor.rgb, vTint.rgb, tinted) * 0.42, 0.4 + 0.4 * tinted);
    result = vTint.a * (vFinish.z > 0.5 ? vec4(ink, 1.0) : vec4(color, 1.0) * mix(1.0, 0.45 + 0.55 * rim, vFinish.y));
}
