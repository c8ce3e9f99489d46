// Smooth value noise from 0 to 1.
vec4 chance(vec4 x, vec4 y, float z)
{
    x = fract(x * 0.3183099 + 0.1) * 17.0;
    y = fract(y * 0.3183099 + 0.1) * 17.0;
    z = fract(z * 0.3183099 + 0.1) * 17.0;
    return fract(x * y * z * (x + y + z));
}

float valueNoise(vec3 point)
{
    vec3 cell = floor(point);
    vec3 f = smoothstep(0.0, 1.0, point - cell);
    vec4 x = cell.x + vec4(0, 1, 0, 1);
    vec4 y = cell.y + vec4(0, 0, 1, 1);
    vec4 square = mix(chance(x, y, cell.z), chance(x, y, cell.z + 1.0), f.z);
    vec2 edge = mix(square.xy, square.zw, f.y);
    return mix(edge.x, edge.y, f.x);
}
