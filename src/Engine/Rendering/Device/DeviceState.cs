using Silk.NET.OpenGL;

namespace Vexmoor.Engine;

/// <summary>Remembers the state of the device, so that only changes reach the driver.</summary>
internal static class DeviceState
{
    /// <summary>The texture unit on which textures are made and filled; no shader reads it.</summary>
    public const int WorkUnit = 15;

    public const int InstanceUnit = 14;

    private const uint Unknown = uint.MaxValue;

    private static readonly uint[] Textures = new uint[16];
    private static RenderState? _state;
    private static Stencil? _stencil;
    private static PixelRect? _scissor;
    private static uint _program;
    private static uint _vertexArray;

    private static GL Gl => Graphics.Gl;

    public static void Reset()
    {
        (_state, _stencil, _scissor, _program, _vertexArray) = (null, null, null, Unknown, Unknown);
        Array.Fill(Textures, Unknown);
        Gl.Disable(EnableCap.ScissorTest);
    }

    public static void UseProgram(uint program)
    {
        if (_program != program)
        {
            Gl.UseProgram(_program = program);
        }
    }

    public static void BindVertexArray(uint vertexArray)
    {
        if (_vertexArray != vertexArray)
        {
            Gl.BindVertexArray(_vertexArray = vertexArray);
        }
    }

    public static void BindTexture(int unit, uint texture, TextureTarget kind = TextureTarget.Texture2D)
    {
        if (Textures[unit] == texture && unit != WorkUnit)
        {
            return;
        }

        Gl.ActiveTexture(TextureUnit.Texture0 + unit);
        Gl.BindTexture(kind, Textures[unit] = texture);
    }

    public static void DeleteTexture(uint texture)
    {
        Gl.DeleteTexture(texture);
        Textures.AsSpan().Replace(texture, Unknown);
    }

    public static void SetScissor(PixelRect? scissor)
    {
        if (scissor == _scissor)
        {
            return;
        }

        _scissor = scissor;
        Switch(EnableCap.ScissorTest, scissor.HasValue);
        if (scissor is { } box)
        {
            Gl.Scissor(box.X, box.Y, (uint)box.Width, (uint)box.Height);
        }
    }

    public static void Apply(RenderState state, Stencil stencil)
    {
        if (state == _state && stencil == _stencil)
        {
            return;
        }

        (_state, _stencil) = (state, stencil);
        ApplyBlend(state.Blend);
        ApplyStencil(stencil);

        // The device writes depth only while it tests depth.
        Switch(EnableCap.DepthTest, state.DepthTest || state.DepthWrite);
        Gl.DepthFunc(state.DepthTest ? DepthFunction.Lequal : DepthFunction.Always);
        Gl.DepthMask(state.DepthWrite);
        Switch(EnableCap.CullFace, state.Cull != CullMode.None);
        Gl.CullFace(state.Cull == CullMode.Front ? TriangleFace.Front : TriangleFace.Back);
        Switch(EnableCap.PolygonOffsetFill, state.DepthBias != 0);
        Gl.PolygonOffset(state.DepthBias, state.DepthBias);
        var color = state.ColorWrite && stencil.Use is (StencilUse.None or StencilUse.Inside);
        Gl.ColorMask(color, color, color, color);
    }

    private static void ApplyBlend(BlendMode blend)
    {
        Switch(EnableCap.Blend, blend != BlendMode.Opaque);
        var (source, target) = blend switch
        {
            BlendMode.Alpha => (BlendingFactor.SrcAlpha, BlendingFactor.OneMinusSrcAlpha),
            BlendMode.Additive => (BlendingFactor.One, BlendingFactor.One),
            BlendMode.Screen => (BlendingFactor.OneMinusDstColor, BlendingFactor.One),
            BlendMode.Multiply => (BlendingFactor.DstColor, BlendingFactor.OneMinusSrcAlpha),
            _ => (BlendingFactor.One, BlendingFactor.OneMinusSrcAlpha),
        };
        var covers = blend is BlendMode.Alpha or BlendMode.Premultiplied;
        Gl.BlendFuncSeparate(
            source, target, covers ? BlendingFactor.One : BlendingFactor.Zero, covers ? BlendingFactor.OneMinusSrcAlpha : BlendingFactor.One);
    }

    private static void ApplyStencil(Stencil stencil)
    {
        Switch(EnableCap.StencilTest, stencil.Use != StencilUse.None);
        Gl.StencilFunc(StencilFunction.Equal, stencil.Level, 0xFF);
        var change = stencil.Use switch
        {
            StencilUse.Push => StencilOp.Incr,
            StencilUse.Pop => StencilOp.Decr,
            _ => StencilOp.Keep,
        };
        Gl.StencilOp(StencilOp.Keep, StencilOp.Keep, change);
    }

    private static void Switch(EnableCap capability, bool on)
    {
        if (on)
        {
            Gl.Enable(capability);
        }
        else
        {
            Gl.Disable(capability);
        }
    }
}

/// <summary>A rectangle of pixels, from the bottom left.</summary>
internal readonly record struct PixelRect(int X, int Y, int Width, int Height);
