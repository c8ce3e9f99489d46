// What every draw of a render queue knows.
uniform mat4 _View;
uniform mat4 _Projection;
uniform mat4 _ViewProjection;
uniform vec3 _Eye;
uniform vec4 _TargetSize; // width, height, 1 / width, 1 / height
uniform float _Time;
