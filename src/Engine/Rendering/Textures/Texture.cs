using Silk.NET.OpenGL;

namespace Vexmoor.Engine;

/// <summary>A picture that shaders can read. Coordinates start at the bottom left; colours are multiplied by their alpha.</summary>
public abstract class Texture : Asset
{
    private TextureFilter _filter = TextureFilter.Linear;
    private TextureWrap _wrap = TextureWrap.Clamp;
    private bool _samplingChanged = true;
    private int _generation;
    private uint _handle;
    private int _holders;

    /// <summary>How many were put on a device and not released.</summary>
    public static int DeviceCount { get; private set; }

    public int Width { get; protected set; }

    public int Height { get; protected set; }

    public Vector2 TexelSize => new(1f / Width, 1f / Height);

    public TextureFilter Filter
    {
        get => _filter;
        set => (_samplingChanged, _filter) = (_samplingChanged || value != _filter, value);
    }

    public TextureWrap Wrap
    {
        get => _wrap;
        set => (_samplingChanged, _wrap) = (_samplingChanged || value != _wrap, value);
    }

    /// <summary>The number of mipmap levels below the full size.</summary>
    public int MipLevels { get; init; }

    /// <summary>Differs after every change of the picture.</summary>
    internal virtual int Version { get; private protected set; }

    internal bool IsHeld => _holders > 0;

    internal bool IsDrawable => IsAlive || IsHeld;

    private protected bool IsOnDevice => _handle != 0 && _generation == Graphics.Generation;

    /// <summary>The texture can be drawn until <see cref="LetGo"/>, even if it is destroyed before.</summary>
    internal void Hold() => _holders++;

    internal void LetGo()
    {
        _holders--;
        if (!IsHeld && !IsAlive)
        {
            ReleaseDevice();
        }
    }

    /// <summary>Brings the device's copy up to date and answers its handle.</summary>
    internal uint Prepare()
    {
        bool isNew = !IsOnDevice;
        if (isNew)
        {
            DeviceCount += _handle == 0 ? 1 : 0;
            _handle = Graphics.Gl.GenTexture();
            _generation = Graphics.Generation;
            _samplingChanged = true;
        }

        if (_samplingChanged)
        {
            ApplySampling();
        }

        Upload(_handle, isNew);
        return _handle;
    }

    private protected abstract void Upload(uint handle, bool isNew);

    internal override void ReleaseDevice()
    {
        Version++;
        if (IsOnDevice)
        {
            DeviceState.DeleteTexture(_handle);
        }

        DeviceCount -= _handle == 0 ? 0 : 1;
        _handle = 0;
    }

    protected override void Release()
    {
        if (!IsHeld)
        {
            ReleaseDevice();
        }
    }

    private void ApplySampling()
    {
        _samplingChanged = false;
        GLEnum near = _filter == TextureFilter.Nearest ? GLEnum.Nearest : GLEnum.Linear;
        GLEnum far = MipLevels > 0 && _filter == TextureFilter.Linear ? GLEnum.LinearMipmapLinear : near;
        GLEnum wrap = _wrap == TextureWrap.Repeat ? GLEnum.Repeat : GLEnum.ClampToEdge;
        DeviceState.BindTexture(DeviceState.WorkUnit, _handle);
        Graphics.Gl.TexParameter(GLEnum.Texture2D, GLEnum.TextureMagFilter, (int)near);
        Graphics.Gl.TexParameter(GLEnum.Texture2D, GLEnum.TextureMinFilter, (int)far);
        Graphics.Gl.TexParameter(GLEnum.Texture2D, GLEnum.TextureWrapS, (int)wrap);
        Graphics.Gl.TexParameter(GLEnum.Texture2D, GLEnum.TextureWrapT, (int)wrap);
        Graphics.Gl.TexParameter(GLEnum.Texture2D, GLEnum.TextureMaxLevel, MipLevels);
    }
}

public enum TextureFilter
{
    Linear,
    Nearest,
}

public enum TextureWrap
{
    Clamp,
    Repeat,
}
