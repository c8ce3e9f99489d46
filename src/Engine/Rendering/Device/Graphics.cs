using Silk.NET.OpenGL;

namespace Vexmoor.Engine;

/// <summary>The graphics device. Without one, textures, meshes and materials still hold their data and nothing is drawn.</summary>
public static class Graphics
{
    private static readonly PropertyBlock BlitValues = new();
    private static GL? _gl;
    private static uint _emptyVertexArray;

    private static Material Copy => field ??= new Material("Hidden/Copy");

    public static bool IsAvailable => _gl is not null;

    /// <summary>True when the processor does the drawing, so that every pixel is expensive.</summary>
    public static bool IsSoftware { get; private set; }

    public static string DeviceName { get; private set; } = "None";

    public static string DeviceVendor { get; private set; } = "None";

    public static string DeviceVersion { get; private set; } = "None";

    public static int MaxTextureSize { get; private set; } = 16384;

    public static int MaxSamples { get; private set; } = 1;

    public static int MaxRenderTargets { get; private set; }

    /// <summary>What the frame that is being drawn, or was drawn last, has cost.</summary>
    public static RenderStatistics Statistics { get; } = new();

    /// <summary>The raw device, for the renderer and for measurements. Whoever changes its state calls <see cref="ForgetState"/>.</summary>
    public static GL Gl => _gl ?? throw new InvalidOperationException("There is no graphics device: start the application with graphics.");

    /// <summary>Counts the devices opened so far. Device objects of an earlier one are gone and are made anew.</summary>
    internal static int Generation { get; private set; }

    /// <summary>
    /// Covers the target with one triangle, drawn by the material with the source as "_MainTex". Without a material it is a copy.
    /// The shader includes "FullScreen.glsl" as its vertex part.
    /// </summary>
    public static void Blit(Texture? source, RenderTexture target, Material? material = null, PropertyBlock? values = null)
    {
        if (IsAvailable && UseForBlit(source, material ??= Copy, values))
        {
            target.BindForDrawing(needsDepth: false);
            CoverTarget(material.State);
        }
    }

    /// <summary>Copies a picture into the window, which may have another size.</summary>
    internal static void BlitToWindow(RenderTexture picture, int width, int height)
    {
        TextureFilter filter = picture.Filter;
        picture.Filter = (width, height) == (picture.Width, picture.Height) ? TextureFilter.Nearest : TextureFilter.Linear;
        if (UseForBlit(picture, Copy, values: null))
        {
            Gl.BindFramebuffer(GLEnum.DrawFramebuffer, 0);
            Gl.Viewport(0, 0, (uint)width, (uint)height);
            CoverTarget(Copy.State);
        }

        picture.Filter = filter;
    }

    /// <summary>Waits until everything asked for so far is drawn.</summary>
    public static void Finish()
    {
        using (Statistics.InDriver())
        {
            _gl?.Finish();
        }
    }

    public static void ForgetState() => DeviceState.Reset();

    internal static void Open(Func<string, nint> findFunction)
    {
        GL gl = _gl = GL.GetApi(findFunction);
        Generation++;
        DeviceName = gl.GetStringS(StringName.Renderer);
        DeviceVendor = gl.GetStringS(StringName.Vendor);
        DeviceVersion = gl.GetStringS(StringName.Version);
        IsSoftware = DeviceName.Contains("llvmpipe") || DeviceName.Contains("softpipe") || DeviceName.Contains("Software");
        if (IsSoftware)
        {
            NativeHeap.KeepFreedMemory();
        }

        MaxTextureSize = gl.GetInteger(GetPName.MaxTextureSize);
        MaxSamples = gl.GetInteger((GetPName)GLEnum.MaxSamples);
        MaxRenderTargets = gl.GetInteger(GetPName.MaxDrawBuffers);
        _emptyVertexArray = gl.GenVertexArray();
        gl.FrontFace(FrontFaceDirection.CW);
        gl.DepthFunc(DepthFunction.Lequal);
        gl.PixelStore(PixelStoreParameter.UnpackAlignment, 1);
        gl.PixelStore(PixelStoreParameter.PackAlignment, 1);
        DeviceState.Reset();
    }

    internal static void Close()
    {
        _gl?.Dispose();
        (_gl, IsSoftware) = (null, false);
        Generation++;
    }

    private static bool UseForBlit(Texture? source, Material material, PropertyBlock? values)
    {
        BlitValues.SetTexture(ShaderIds.MainTexture, source);
        BlitValues.SetVector(ShaderIds.TexelSize, source is null ? default : new Vector4(source.TexelSize, source.Width, source.Height));
        source?.Prepare();
        return material.Shader.Use(material, false, new ValueChain(values, BlitValues, material.Values, null)) is not null;
    }

    private static void CoverTarget(RenderState state)
    {
        DeviceState.Apply(state with { DepthTest = false, DepthWrite = false, Cull = CullMode.None });
        DeviceState.BindVertexArray(_emptyVertexArray);
        using (Statistics.InDriver())
        {
            Gl.DrawArrays(PrimitiveType.Triangles, 0, 3);
        }

        Statistics.Count(1);
    }
}
