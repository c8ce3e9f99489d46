/*
 * Holds one block of vectors in a device buffer that shaders read as a buffer texture. Each call
 * makes the objects if the device has changed, replaces the whole content and leaves the texture
 * bound to the instance unit.
 */
using Silk.NET.OpenGL;

namespace Vexmoor.Engine;

/// <summary>The data of a queue's mesh instances on the device, which shaders read through instanceData.</summary>
internal sealed class InstanceBuffer
{
    private uint _buffer;
    private uint _texture;
    private int _generation = -1;

    public void UploadAndBind(ReadOnlySpan<Vector4> data)
    {
        using RenderStatistics.DriverScope driver = Graphics.Statistics.InDriver();
        GL gl = Graphics.Gl;
        if (_generation != Graphics.Generation)
        {
            _buffer = gl.GenBuffer();
            _texture = gl.GenTexture();
            _generation = Graphics.Generation;
        }

        gl.BindBuffer(GLEnum.TextureBuffer, _buffer);
        gl.BufferData(GLEnum.TextureBuffer, data, GLEnum.StreamDraw);
        DeviceState.BindTexture(DeviceState.InstanceUnit, _texture, TextureTarget.TextureBuffer);
        // TexBuffer acts on the texture of the active unit, so the unit is selected first.
        gl.ActiveTexture(TextureUnit.Texture0 + DeviceState.InstanceUnit);
        gl.TexBuffer(GLEnum.TextureBuffer, GLEnum.Rgba32f, _buffer);
    }
}
