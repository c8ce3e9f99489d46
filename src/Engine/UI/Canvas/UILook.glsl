// Grey, highlighted or adding light: see VertexLook.
vec4 withLook(vec4 color, int look)
{
    if ((look & 1) != 0)
        color.rgb = vec3(dot(color.rgb, vec3(0.299, 0.587, 0.114)));
    if ((look & 4) != 0)
        color.rgb = min(color.rgb * 1.06 + color.a * 0.015, color.a);
    return vec4(color.rgb, (look & 2) != 0 ? 0.0 : color.a);
}
