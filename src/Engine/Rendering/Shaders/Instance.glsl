// For the vertex stage: the data that came with this copy of a mesh.
#ifdef MESH
uniform samplerBuffer _Instances;
uniform ivec2 _InstanceRange;

vec4 instanceData(int i)
{
    return texelFetch(_Instances, _InstanceRange.x + gl_InstanceID * _InstanceRange.y + i);
}

// The matrix in the three vectors from i on. It stands right of the vector: vec4(point, 1.0) * instanceMatrix(i).
mat3x4 instanceMatrix(int i)
{
    return mat3x4(instanceData(i), instanceData(i + 1), instanceData(i + 2));
}

vec3 toWorld(vec4 local)
{
    return local * instanceMatrix(0);
}
#else
vec3 toWorld(vec4 local)
{
    return local.xyz;
}
#endif
