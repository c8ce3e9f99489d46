using Silk.NET.OpenGL;

namespace Vexmoor.Engine;

/// <summary>
/// A texture whose pixels can be read and changed. Changes reach the device when it is next drawn. A picture file stays packed beside
/// the device's copy until someone asks for its pixels.
/// </summary>
public sealed class Texture2D : Texture, IStoredAsset
{
    /// <summary>For <see cref="Texture.MipLevels"/>: down to a single pixel.</summary>
    public const int AllMipLevels = 16;

    private static Texture2D? _white;
    private static Texture2D? _missing;

    // Empty while there is a file.
    private byte[] _pixels = [];
    private byte[]? _file;

    // Of the file, until the device has it.
    private Task<MipChain?>? _decoding;
    private int _firstChangedRow = int.MaxValue;
    private int _lastChangedRow = -1;

    /// <summary>Makes a transparent texture.</summary>
    public Texture2D(int width, int height, TextureFormat format = TextureFormat.Rgba)
    {
        Format = format;
        Resize(width, height);
    }

    public static Texture2D White => _white is { IsAlive: true } ? _white : _white = Checkered("White", 255, 255, 255);

    /// <summary>What is shown in place of a picture that could not be found.</summary>
    public static Texture2D Missing => _missing is { IsAlive: true } ? _missing : _missing = Checkered("Missing", 255, 0, 40);

    static Asset IStoredAsset.Placeholder => Missing;

    public TextureFormat Format { get; private set; }

    /// <summary>The rows from the bottom up, colours multiplied by alpha.</summary>
    public ReadOnlySpan<byte> Pixels => Unpacked();

    private int BytesPerPixel => Format == TextureFormat.Rgba ? 4 : 1;

    /// <summary>Stores a picture file the way <see cref="Read"/> takes it.</summary>
    public static void Write(BinaryWriter writer, ReadOnlySpan<byte> file, int mipLevels = 0)
    {
        writer.Write(mipLevels);
        writer.Write(file.Length);
        writer.Write(file);
    }

    /// <summary>
    /// A worker decodes the picture, so that those of a new screen are decoded side by side. Whoever needs the pixels waits.
    /// </summary>
    public static Asset Read(BinaryReader reader)
    {
        var texture = new Texture2D(1, 1) { MipLevels = reader.ReadInt32() };
        byte[] file = reader.ReadBytes(reader.ReadInt32());
        texture.Take(file, ImageCodec.SizeOf(file) ?? throw new InvalidDataException("The picture is damaged."));
        texture._decoding = texture.Decode();
        return texture;
    }

    /// <summary>The size of a picture file, read without decoding it; none when the bytes are no picture.</summary>
    public static (int Width, int Height)? SizeOf(ReadOnlySpan<byte> file) => ImageCodec.SizeOf(file);

    /// <summary>Decodes a PNG, JPEG or WebP file; none when the bytes are no picture.</summary>
    public static Texture2D? FromImage(ReadOnlySpan<byte> file, int mipLevels = 0)
    {
        var texture = new Texture2D(1, 1) { MipLevels = mipLevels };
        return texture.LoadImage(file) ? texture : null;
    }

    /// <summary>Takes over the size and pixels of a picture file. Answers false and stays as it is when the bytes are no picture.</summary>
    public bool LoadImage(ReadOnlySpan<byte> file)
    {
        if (ImageCodec.SizeOf(file) is not { } size || ImageCodec.Decode(file, MipLevels) is not { } picture)
        {
            return false;
        }

        Take([.. file], size);
        _decoding = Task.FromResult<MipChain?>(picture);
        return true;
    }

    public byte[] EncodePng() => ImageCodec.Encode(this, jpegQuality: null);

    public byte[] EncodeJpeg(int quality) => ImageCodec.Encode(this, quality);

    /// <summary>Gives the texture another size and makes it transparent.</summary>
    public void Resize(int width, int height)
    {
        ArgumentOutOfRangeException.ThrowIfNegativeOrZero(width);
        ArgumentOutOfRangeException.ThrowIfNegativeOrZero(height);
        ReleaseDevice();
        Width = width;
        Height = height;
        _file = null;
        _decoding = null;
        _pixels = new byte[checked(width * height * BytesPerPixel)];
    }

    /// <summary>Replaces a rectangle, whose bottom left corner is (x, y), by tightly packed rows in the texture's format.</summary>
    public void SetPixels(int x, int y, int width, int height, ReadOnlySpan<byte> rows, bool topDown = false)
    {
        if (x < 0 || y < 0 || x + width > Width || y + height > Height)
        {
            throw new ArgumentException($"{width} x {height} pixels at ({x}, {y}) do not fit a texture of {Width} x {Height}.");
        }

        byte[] pixels = Unpacked();
        int length = width * BytesPerPixel;
        for (int row = 0; row < height; row++)
        {
            ReadOnlySpan<byte> source = rows.Slice((topDown ? height - 1 - row : row) * length, length);
            source.CopyTo(pixels.AsSpan((((y + row) * Width) + x) * BytesPerPixel));
        }

        Version++;
        _firstChangedRow = Math.Min(_firstChangedRow, y);
        _lastChangedRow = Math.Max(_lastChangedRow, y + height - 1);
    }

    public void SetPixel(int x, int y, Color color)
    {
        float alpha = Math.Clamp(color.A, 0, 1);
        Color32 stored = new Color(color.R * alpha, color.G * alpha, color.B * alpha, alpha);
        SetPixels(x, y, 1, 1, Format == TextureFormat.Rgba ? [stored.R, stored.G, stored.B, stored.A] : [stored.A]);
    }

    /// <summary>The colour of a pixel, not multiplied by alpha. Places outside give the nearest pixel.</summary>
    public Color GetPixel(int x, int y)
    {
        ReadOnlySpan<byte> pixel = Pixels[(((Math.Clamp(y, 0, Height - 1) * Width) + Math.Clamp(x, 0, Width - 1)) * BytesPerPixel)..];
        if (Format == TextureFormat.R8)
        {
            return new Color(1, 1, 1, pixel[0] / 255f);
        }

        float alpha = pixel[3];
        return alpha == 0 ? default : new Color(pixel[0] / alpha, pixel[1] / alpha, pixel[2] / alpha, alpha / 255);
    }

    private protected override void Upload(uint handle, bool isNew)
    {
        if (!isNew && _lastChangedRow < _firstChangedRow)
        {
            return;
        }

        using RenderStatistics.DriverScope driver = Graphics.Statistics.InDriver();
        DeviceState.BindTexture(DeviceState.WorkUnit, handle);
        if (_file is null)
        {
            UploadPixels(isNew);
        }
        else
        {
            UploadPicture();
        }

        (_firstChangedRow, _lastChangedRow) = (int.MaxValue, -1);
    }

    private void UploadPixels(bool isNew)
    {
        GL gl = Graphics.Gl;
        GLEnum layout = Format == TextureFormat.Rgba ? GLEnum.Rgba : GLEnum.Red;
        if (isNew)
        {
            InternalFormat stored = Format == TextureFormat.Rgba ? InternalFormat.Rgba8 : InternalFormat.R8;
            gl.TexImage2D(GLEnum.Texture2D, 0, stored, (uint)Width, (uint)Height, 0, layout, GLEnum.UnsignedByte, Pixels);
            ReadOnlySpan<int> channels = [(int)GLEnum.Red, (int)GLEnum.Red, (int)GLEnum.Red, (int)GLEnum.Red];
            if (Format == TextureFormat.R8)
            {
                gl.TexParameter(GLEnum.Texture2D, GLEnum.TextureSwizzleRgba, channels);
            }
        }
        else
        {
            uint rows = (uint)(_lastChangedRow - _firstChangedRow + 1);
            ReadOnlySpan<byte> changed = Pixels[(_firstChangedRow * Width * BytesPerPixel)..];
            gl.TexSubImage2D(GLEnum.Texture2D, 0, 0, _firstChangedRow, (uint)Width, rows, layout, GLEnum.UnsignedByte, changed);
        }

        if (MipLevels > 0)
        {
            gl.GenerateMipmap(GLEnum.Texture2D);
        }
    }

    private void UploadPicture()
    {
        using MipChain picture = TakeDecoded();
        for (int level = 0; level < picture.Count; level++)
        {
            (int width, int height) = picture.SizeOf(level);
            Graphics.Gl.TexImage2D<byte>(
                GLEnum.Texture2D, level, InternalFormat.Rgba8, (uint)width, (uint)height, 0, GLEnum.Rgba, GLEnum.UnsignedByte, picture[level]);
        }
    }

    private void Take(byte[] file, (int Width, int Height) size)
    {
        ReleaseDevice();
        Format = TextureFormat.Rgba;
        (Width, Height) = size;
        _file = file;
        _pixels = [];
    }

    private Task<MipChain?> Decode()
    {
        (byte[]? file, int levels) = (_file, MipLevels);
        return Task.Run(() => ImageCodec.Decode(file, levels));
    }

    /// <summary>Whoever asks once mostly asks again, so the pixels then take the place of the file.</summary>
    private byte[] Unpacked()
    {
        if (_file is not null)
        {
            using MipChain picture = TakeDecoded();
            _pixels = picture[0].ToArray();
            _file = null;
        }

        return _pixels;
    }

    /// <summary>The caller disposes of it.</summary>
    private MipChain TakeDecoded()
    {
        Task<MipChain?> decoding = _decoding ?? Decode();
        _decoding = null;
        if (decoding.Result is { } picture)
        {
            return picture;
        }

        Log.Error($"The picture '{Name}' is damaged.");
        return new MipChain(Width, Height, MipLevels);
    }

    private static Texture2D Checkered(string name, byte redAndBlue, byte green, byte other)
    {
        var texture = new Texture2D(2, 2) { Name = name, Filter = TextureFilter.Nearest, Wrap = TextureWrap.Repeat };
        ReadOnlySpan<byte> first = [redAndBlue, green, redAndBlue, 255];
        ReadOnlySpan<byte> second = [other, other, other, 255];
        texture.SetPixels(0, 0, 2, 2, [.. first, .. second, .. second, .. first]);
        return texture;
    }
}

public enum TextureFormat
{
    Rgba,

    /// <summary>Coverage only. A shader reads the value in all four channels: white, multiplied by that alpha.</summary>
    R8,
}
