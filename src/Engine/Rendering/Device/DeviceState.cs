/*
 * Keeps the last program, vertex array, textures, render state and scissor switch in static fields
 * and skips driver calls that would repeat them. This holds only while such changes go through
 * these methods; a direct GL call would leave a remembered value wrong. After Reset, the next
 * program, vertex array, texture and render state are sent whatever they are.
 */
using Silk.NET.OpenGL;

namespace Vexmoor.Engine;

/// <summary>Remembers the state of the device, so that only changes reach the driver.</summary>
internal static class DeviceState
{
    /// <summary>The texture unit on which textures are made and filled; no shader reads it.</summary>
    public const int WorkUnit = 15;

    public const int InstanceUnit = 14;

    /// <summary>
    /// Not 0, because 0 is a valid argument in GL that unbinds.
    /// </summary>
    private const uint Unknown = uint.MaxValue;

    /// <summary>
    /// The texture name last bound to each unit, with the unit as index.
    /// </summary>
    private static readonly uint[] Textures = new uint[16];
    private static RenderState? _state;
    private static uint _program;
    private static uint _vertexArray;
    private static bool _isScissored;

    private static GL Gl => Graphics.Gl;

    public static void Reset()
    {
        // Null equals no state, so the next Apply sends everything.
        _state = null;
        _program = Unknown;
        _vertexArray = Unknown;
        Array.Fill(Textures, Unknown);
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
        // The work unit takes no shortcut: filling a texture acts on the active unit, so it must
        // be made active even when the texture is already bound there.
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
        // GL may give a deleted name to a new texture, which would then pass for bound and never
        // reach the driver.
        Textures.AsSpan().Replace(texture, Unknown);
    }

    public static void Apply(RenderState state)
    {
        if (state == _state)
        {
            return;
        }

        _state = state;
        ApplyBlend(state.Blend);

        // The device writes depth only while it tests depth.
        Switch(EnableCap.DepthTest, state.DepthTest || state.DepthWrite);
        // With DepthWrite but no DepthTest, the test is on and lets everything pass, so depth is
        // written without hiding anything.
        Gl.DepthFunc(state.DepthTest ? DepthFunction.Lequal : DepthFunction.Always);
        Gl.DepthMask(state.DepthWrite);
        Switch(EnableCap.CullFace, state.Cull != CullMode.None);
        Gl.CullFace(state.Cull == CullMode.Front ? TriangleFace.Front : TriangleFace.Back);
        Switch(EnableCap.PolygonOffsetFill, state.DepthBias != 0);
        Gl.PolygonOffset(state.DepthBias, state.DepthBias);
        Gl.ColorMask(state.ColorWrite, state.ColorWrite, state.ColorWrite, state.ColorWrite);
    }

    /// <summary>Restricts drawing, clearing and copying to these pixels, until it is called with none.</summary>
    public static void Scissor(Rect? pixels)
    {
        // Only the switch is remembered; a given rectangle is sent each time.
        if (Setting.Change(ref _isScissored, pixels is not null))
        {
            Switch(EnableCap.ScissorTest, _isScissored);
        }

        if (pixels is { } area)
        {
            Gl.Scissor((int)area.X, (int)area.Y, (uint)area.Width, (uint)area.Height);
        }
    }

    private static void ApplyBlend(BlendMode blend)
    {
        Switch(EnableCap.Blend, blend != BlendMode.Opaque);
        (BlendingFactor source, BlendingFactor target) = blend switch
        {
            BlendMode.Alpha => (BlendingFactor.SrcAlpha, BlendingFactor.OneMinusSrcAlpha),
            BlendMode.Additive => (BlendingFactor.One, BlendingFactor.One),
            BlendMode.Screen => (BlendingFactor.OneMinusDstColor, BlendingFactor.One),
            BlendMode.Multiply => (BlendingFactor.DstColor, BlendingFactor.OneMinusSrcAlpha),
            _ => (BlendingFactor.One, BlendingFactor.OneMinusSrcAlpha),
        };
        // These two modes build up the target's alpha: 0.5 over 0.5 gives 0.5 + 0.5 * 0.5 = 0.75.
        // The other blending modes leave it as it was, and for Opaque the factors don't count
        // because blending is off.
        bool covers = blend is BlendMode.Alpha or BlendMode.Premultiplied;
        Gl.BlendFuncSeparate(
            source, target, covers ? BlendingFactor.One : BlendingFactor.Zero,
            covers ? BlendingFactor.OneMinusSrcAlpha : BlendingFactor.One);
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
