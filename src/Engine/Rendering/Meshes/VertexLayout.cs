using Silk.NET.OpenGL;

namespace Vexmoor.Engine;

/// <summary>The fields of a vertex, in order and without gaps. Field i is the shader's input at location i.</summary>
public sealed class VertexLayout(params VertexField[] fields)
{
    public IReadOnlyList<VertexField> Fields { get; } = fields;

    /// <summary>The bytes of one vertex.</summary>
    public int Stride { get; } = fields.Sum(field => field.Size);

    /// <summary>Describes the bound vertex buffer to the bound vertex array.</summary>
    internal unsafe void Bind()
    {
        int offset = 0;
        for (int i = 0; i < Fields.Count; i++)
        {
            VertexField field = Fields[i];
            (GLEnum type, bool normalized) = field.Type switch
            {
                VertexType.Float => (GLEnum.Float, false),
                VertexType.Half => (GLEnum.HalfFloat, false),
                VertexType.UnitByte => (GLEnum.UnsignedByte, true),
                VertexType.SignedUnitByte => (GLEnum.Byte, true),
                _ => (GLEnum.UnsignedByte, false),
            };
            Graphics.Gl.EnableVertexAttribArray((uint)i);
            Graphics.Gl.VertexAttribPointer((uint)i, field.Count, type, normalized, (uint)Stride, (void*)offset);
            offset += field.Size;
        }
    }
}

/// <summary>One to four numbers of a vertex. Devices are fastest when every field fills a multiple of four bytes.</summary>
public readonly record struct VertexField(VertexType Type, int Count)
{
    public int Size => Count * (Type == VertexType.Float ? 4 : Type == VertexType.Half ? 2 : 1);
}

/// <summary>How a number is stored. A shader reads all of them as floats.</summary>
public enum VertexType
{
    Float,
    Half,

    /// <summary>0 to 255, read as 0 to 1.</summary>
    UnitByte,

    /// <summary>-127 to 127, read as -1 to 1.</summary>
    SignedUnitByte,

    /// <summary>0 to 255, read as it is.</summary>
    Byte,
}

/// <summary>A struct that is a vertex.</summary>
public interface IVertex
{
    /// <summary>Always the same object.</summary>
    static abstract VertexLayout Layout { get; }
}
