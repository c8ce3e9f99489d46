/*
 * Keeps a stored asset's bytes as they are and decodes them only when the text is first read.
 */
using System.Text;

namespace Vexmoor.Engine;

/// <summary>Plain bytes, most often UTF-8 text.</summary>
public sealed class TextAsset(byte[] bytes) : Asset, IStoredAsset
{
    public byte[] Bytes { get; } = bytes;

    public string Text => field ??= Encoding.UTF8.GetString(Bytes);

    public static Asset Read(BinaryReader reader) => new TextAsset(reader.ReadBytes((int)reader.BaseStream.Length));
}
