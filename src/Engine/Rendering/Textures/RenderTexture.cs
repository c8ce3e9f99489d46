/*
 * Owns the framebuffers through which a texture is drawn into, and creates them only when the
 * texture is first needed on the device. BindForDrawing picks the framebuffer for the next draws.
 * With multisampling these go to separate buffers and mark the texture as unresolved; Upload later
 * merges them into the texture before it is read. Upload thus has two tasks: Create for a new
 * handle, MergeSamples for one with unmerged draws.
 */
using Silk.NET.OpenGL;

namespace Vexmoor.Engine;

/// <summary>A texture that can be drawn into.</summary>
public sealed unsafe class RenderTexture : Texture
{
    /// <summary>
    /// Has the texture itself attached, so reading, copying and merging go through it.
    /// </summary>
    private uint _frame;
    /// <summary>
    /// The same framebuffer as _frame, except in the software renderer with depth and no
    /// multisampling: there it is a second one that shares the texture but has no depth.
    /// </summary>
    private uint _flatFrame;
    /// <summary>
    /// Zero while there is no multisampling, which BindForDrawing uses as the test.
    /// </summary>
    private uint _sampledFrame;
    private uint _sampledColor;
    private uint _depth;
    /// <summary>
    /// True from a bind of the multisampled framebuffer until Upload has merged it.
    /// </summary>
    private bool _needsResolve;

    public RenderTexture(int width, int height, RenderTextureKind kind = RenderTextureKind.ColorAndDepth, int samples = 1)
    {
        ArgumentOutOfRangeException.ThrowIfNegativeOrZero(width);
        ArgumentOutOfRangeException.ThrowIfNegativeOrZero(height);
        Width = width;
        Height = height;
        Kind = kind;
        Samples = samples;
    }

    public RenderTextureKind Kind { get; }

    /// <summary>More than one smooths edges; the samples are merged when the texture is read.</summary>
    public int Samples { get; }

    /// <summary>Any frame may draw into it, and later than it is asked.</summary>
    internal override int Version => Time.FrameCount;

    /// <summary>Clears the depth, and the colour when one is given.</summary>
    public void Clear(Color? color)
    {
        if (!Graphics.IsAvailable)
        {
            return;
        }

        BindForDrawing();
        // A clear obeys the device's write masks, so the state left by an earlier draw is replaced
        // first.
        DeviceState.Apply(RenderState.Solid);
        ClearBufferMask parts = ClearBufferMask.DepthBufferBit;
        if (color is { } fill)
        {
            // Colours are stored multiplied by alpha: (1, 0.5, 0, 0.5) clears to (0.5, 0.25, 0,
            // 0.5).
            Graphics.Gl.ClearColor(fill.R * fill.A, fill.G * fill.A, fill.B * fill.A, fill.A);
            parts |= ClearBufferMask.ColorBufferBit;
        }

        using RenderStatistics.DriverScope driver = Graphics.Statistics.InDriver();
        Graphics.Gl.Clear(parts);
    }

    /// <summary>Copies the picture into memory. Without a graphics device it is transparent.</summary>
    public Texture2D ReadPixels()
    {
        var copy = new Texture2D(Width, Height);
        if (!Graphics.IsAvailable || Kind == RenderTextureKind.ShadowMap)
        {
            return copy;
        }

        // Brings the texture up to date first, because the read below takes _frame, which lacks
        // multisampled draws until they are merged.
        Prepare();
        byte[] pixels = new byte[Width * Height * 4];
        Graphics.Gl.BindFramebuffer(GLEnum.ReadFramebuffer, _frame);
        Graphics.Gl.ReadPixels(0, 0, (uint)Width, (uint)Height, GLEnum.Rgba, GLEnum.UnsignedByte, pixels.AsSpan());
        copy.SetPixels(0, 0, Width, Height, pixels);
        return copy;
    }

    /// <param name="needsDepth">Without depth beside it, the software renderer copies a picture in half the time.</param>
    internal void BindForDrawing(bool needsDepth = true)
    {
        if (!IsOnDevice)
        {
            Prepare();
        }

        // Set after Prepare, because Upload resets the flag. Binding alone counts as drawing.
        _needsResolve = _sampledFrame != 0;
        using RenderStatistics.DriverScope driver = Graphics.Statistics.InDriver();
        // Multisampling takes precedence, so needsDepth has no effect with it.
        Graphics.Gl.BindFramebuffer(GLEnum.DrawFramebuffer, _needsResolve ? _sampledFrame : needsDepth ? _frame : _flatFrame);
        Graphics.Gl.Viewport(0, 0, (uint)Width, (uint)Height);
    }

    /// <summary>
    /// Takes colour and depth from one of the same size and kind, moved by some pixels. The rim that this leaves open is not moved.
    /// </summary>
    internal void CopyFrom(RenderTexture source, int x, int y)
    {
        // Must come before the source is bound for reading: if it has to create this texture,
        // Create changes the read binding too.
        BindForDrawing();
        DeviceState.Apply(RenderState.Solid);
        using RenderStatistics.DriverScope driver = Graphics.Statistics.InDriver();
        Graphics.Gl.BindFramebuffer(GLEnum.ReadFramebuffer, source._frame);
        // The moved part, clipped to this texture. With Width 100 and x = 10 it fills columns 10
        // to 100 from source columns 0 to 90; with x = -10, columns 0 to 90 from 10 to 100.
        int left = Math.Clamp(x, 0, Width);
        int bottom = Math.Clamp(y, 0, Height);
        int right = Math.Clamp(Width + x, 0, Width);
        int top = Math.Clamp(Height + y, 0, Height);
        CopyPart(left, bottom, right, top, x, y);
        // The open columns, copied from the same place in the source: 0 to 10 for x = 10, 90 to
        // 100 for x = -10. For x = 0 the part is empty. The next line does the same for rows.
        CopyPart(x > 0 ? 0 : right, 0, x > 0 ? left : Width, Height, 0, 0);
        CopyPart(0, y > 0 ? 0 : top, Width, y > 0 ? bottom : Height, 0, 0);

        static void CopyPart(int left, int bottom, int right, int top, int x, int y) => Graphics.Gl.BlitFramebuffer(
            left - x, bottom - y, right - x, top - y, left, bottom, right, top,
            ClearBufferMask.ColorBufferBit | ClearBufferMask.DepthBufferBit, GLEnum.Nearest);
    }

    private protected override void Upload(uint handle, bool isNew)
    {
        // Nothing has been drawn since the last merge, or there is no multisampling.
        if (!isNew && !_needsResolve)
        {
            return;
        }

        // This may happen while a draw call gathers its textures: its target must stay bound.
        uint bound = (uint)Graphics.Gl.GetInteger(GetPName.DrawFramebufferBinding);
        if (isNew)
        {
            Create(handle);
        }
        else
        {
            MergeSamples();
        }

        _needsResolve = false;
        Graphics.Gl.BindFramebuffer(GLEnum.DrawFramebuffer, bound);
    }

    internal override void ReleaseDevice()
    {
        if (IsOnDevice)
        {
            // OpenGL ignores zeros and names already deleted, so unused fields and a _flatFrame
            // equal to _frame do no harm.
            Graphics.Gl.DeleteFramebuffers([_frame, _flatFrame, _sampledFrame]);
            Graphics.Gl.DeleteRenderbuffers([_sampledColor, _depth]);
        }

        base.ReleaseDevice();
    }

    private void MergeSamples()
    {
        using RenderStatistics.DriverScope driver = Graphics.Statistics.InDriver();
        Graphics.Gl.BindFramebuffer(GLEnum.ReadFramebuffer, _sampledFrame);
        Graphics.Gl.BindFramebuffer(GLEnum.DrawFramebuffer, _frame);
        // Merging samples needs rectangles of equal size. Only colour is merged; depth stays in
        // the multisampled buffer.
        Graphics.Gl.BlitFramebuffer(0, 0, Width, Height, 0, 0, Width, Height, ClearBufferMask.ColorBufferBit, GLEnum.Nearest);
    }

    private void Create(uint handle)
    {
        using RenderStatistics.DriverScope driver = Graphics.Statistics.InDriver();
        GL gl = Graphics.Gl;
        (uint width, uint height) = ((uint)Width, (uint)Height);
        // Names from before a ReleaseDevice would otherwise survive, and a stale _sampledFrame
        // would send draws to a deleted framebuffer.
        _sampledFrame = 0;
        _sampledColor = 0;
        _depth = 0;
        DeviceState.BindTexture(DeviceState.WorkUnit, handle);
        gl.BindFramebuffer(GLEnum.Framebuffer, _frame = _flatFrame = gl.GenFramebuffer());
        if (Kind == RenderTextureKind.ShadowMap)
        {
            gl.TexImage2D(GLEnum.Texture2D, 0, InternalFormat.DepthComponent24, width, height, 0,
                GLEnum.DepthComponent, GLEnum.Float, null);
            // Makes a lookup return the result of a depth comparison instead of the depth, as
            // sampler2DShadow requires.
            gl.TexParameter(GLEnum.Texture2D, GLEnum.TextureCompareMode, (int)GLEnum.CompareRefToTexture);
            gl.FramebufferTexture2D(GLEnum.Framebuffer, GLEnum.DepthAttachment, GLEnum.Texture2D, handle, 0);
            // There is no colour attachment, so drawing and reading of colour are switched off;
            // some OpenGL versions otherwise treat the framebuffer as incomplete.
            gl.DrawBuffer(GLEnum.None);
            gl.ReadBuffer(GLEnum.None);
            return;
        }

        // The software renderer is quickest with the window's own order of colours, which it takes where only the data ask for it.
        (InternalFormat format, GLEnum order) =
            Graphics.IsSoftware ? (InternalFormat.Rgba, GLEnum.Bgra) : (InternalFormat.Rgba8, GLEnum.Rgba);
        gl.TexImage2D(GLEnum.Texture2D, 0, format, width, height, 0, order, GLEnum.UnsignedByte, null);
        gl.FramebufferTexture2D(GLEnum.Framebuffer, GLEnum.ColorAttachment0, GLEnum.Texture2D, handle, 0);
        // Capped by the device, and 0 for anything below two: 8 wanted with a maximum of 4 gives
        // 4, while 1 gives 0.
        uint samples = Math.Min(Samples, Graphics.MaxSamples) is > 1 and var many ? (uint)many : 0;
        if (samples > 0)
        {
            // Stays bound, so that the depth buffer below joins the multisampled colour rather
            // than the texture.
            gl.BindFramebuffer(GLEnum.Framebuffer, _sampledFrame = gl.GenFramebuffer());
            _sampledColor = Attach(GLEnum.ColorAttachment0, GLEnum.Rgba8, samples);
        }

        if (Kind == RenderTextureKind.ColorAndDepth)
        {
            if (Graphics.IsSoftware && samples == 0)
            {
                gl.BindFramebuffer(GLEnum.Framebuffer, _flatFrame = gl.GenFramebuffer());
                gl.FramebufferTexture2D(GLEnum.Framebuffer, GLEnum.ColorAttachment0, GLEnum.Texture2D, handle, 0);
                // Attach works on the bound framebuffer, so _frame must be back before the depth
                // is added, or _flatFrame would get it.
                gl.BindFramebuffer(GLEnum.Framebuffer, _frame);
            }

            _depth = Attach(GLEnum.DepthAttachment, GLEnum.DepthComponent24, samples);
        }
    }

    /// <summary>
    /// Adds a new renderbuffer to the framebuffer that is bound at the time. Zero samples give
    /// ordinary storage, so one call serves both cases. The caller keeps the name for
    /// ReleaseDevice.
    /// </summary>
    private uint Attach(GLEnum place, GLEnum format, uint samples)
    {
        GL gl = Graphics.Gl;
        uint buffer = gl.GenRenderbuffer();
        gl.BindRenderbuffer(GLEnum.Renderbuffer, buffer);
        gl.RenderbufferStorageMultisample(GLEnum.Renderbuffer, samples, format, (uint)Width, (uint)Height);
        gl.FramebufferRenderbuffer(GLEnum.Framebuffer, place, GLEnum.Renderbuffer, buffer);
        return buffer;
    }
}

/// <summary>
/// Decides which attachments Create makes.
/// </summary>
public enum RenderTextureKind
{
    ColorAndDepth,
    /// <summary>
    /// Has no depth buffer, so depth tests have no effect in it.
    /// </summary>
    Color,

    /// <summary>Depth only, read by a sampler2DShadow.</summary>
    ShadowMap,
}
