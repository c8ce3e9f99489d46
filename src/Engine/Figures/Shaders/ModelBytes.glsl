// The bytes of a model's vertex, taken apart.
layout(location = 2) in uvec4 aBytes;
#define BYTE (1.0 / 255.0) // a product rounds as devices do when they read such bytes themselves
#define aNormal (bytesOf(aBytes.x).xyz * BYTE) // 0 to 1
#define aColor (bytesOf(aBytes.y) * BYTE) // sRGB, and how open it lies
#define aFinish (bytesOf(aBytes.z) * BYTE) // gloss, metal, glow, grain
#define aKind bytesOf(aBytes.w).xyz // part; is it of the team, of the outline

vec4 bytesOf(uint four)
{
    return vec4(uvec4(four, four >> 8, four >> 16, four >> 24) & 255u);
}
