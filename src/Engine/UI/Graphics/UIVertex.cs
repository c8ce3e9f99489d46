using System.Runtime.InteropServices;

namespace Vexmoor.Engine;

/// <summary>A corner of a graphic's mesh, laid out as the UI shader reads it.</summary>
[StructLayout(LayoutKind.Sequential)]
public struct UIVertex(Vector3 position, Color32 color, Vector2 uv, byte paint = UIVertex.Picture) : IVertex
{
    /// <summary>Painted with the graphic's texture.</summary>
    public const byte Picture = 0;

    /// <summary>Painted with a glyph. Lower values down to 1 lay the glyph's edge further out.</summary>
    public const byte Glyph = 128;

    /// <summary>Painted with the colour alone.</summary>
    public const byte Solid = 255;

    public Vector3 Position = position;
    public Vector2 UV = uv;
    public Color32 Color = color;
    public byte Paint = paint;

    internal byte TextureSlot;
    internal byte Clip;
    internal VertexLook Look;

    public static VertexLayout Layout { get; } = new([.. Vertex.Layout.Fields, new(VertexType.Byte, 4)]);
}

[Flags]
internal enum VertexLook : byte
{
    None = 0,
    Gray = 1,
    Additive = 2,
    Highlight = 4,
}
