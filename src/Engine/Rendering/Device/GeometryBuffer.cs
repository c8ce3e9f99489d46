/*
 * Keeps one set of vertices and indices in device buffers, tied to the device generation they were
 * made in. Upload makes the objects when there are none for the current device and otherwise
 * refills them, so it has to run before Bind is of use for a draw. Release deletes them, and a
 * later Upload starts afresh.
 */
using Silk.NET.OpenGL;

namespace Vexmoor.Engine;

/// <summary>Vertices and indices on the device.</summary>
internal sealed class GeometryBuffer(VertexLayout layout)
{
    private uint _vertexArray;
    private uint _vertices;
    private uint _indices;
    /// <summary>
    /// Generation counts up from 0, so -1 matches no device.
    /// </summary>
    private int _generation = -1;

    public bool IsOnDevice => _generation == Graphics.Generation;

    public void Bind() => DeviceState.BindVertexArray(_vertexArray);

    public void Upload(ReadOnlySpan<byte> vertices, ReadOnlySpan<int> indices)
    {
        using RenderStatistics.DriverScope driver = Graphics.Statistics.InDriver();
        GL gl = Graphics.Gl;
        bool isNew = !IsOnDevice;
        if (isNew)
        {
            _vertexArray = gl.GenVertexArray();
            _vertices = gl.GenBuffer();
            _indices = gl.GenBuffer();
            _generation = Graphics.Generation;
        }

        // Re-specifying the whole buffer lets the driver use fresh memory instead of waiting for draws that read the old.
        GLEnum usage = isNew ? GLEnum.StaticDraw : GLEnum.StreamDraw;
        // The index buffer's binding is stored in the bound vertex array, so this comes first.
        Bind();
        gl.BindBuffer(GLEnum.ArrayBuffer, _vertices);
        gl.BufferData(GLEnum.ArrayBuffer, vertices, usage);
        gl.BindBuffer(GLEnum.ElementArrayBuffer, _indices);
        gl.BufferData(GLEnum.ElementArrayBuffer, indices, usage);
        if (isNew)
        {
            layout.Bind();
        }
    }

    public void Release()
    {
        // Names from an earlier device went with it and may now stand for other objects.
        if (!IsOnDevice)
        {
            return;
        }

        DeviceState.BindVertexArray(0);
        Graphics.Gl.DeleteVertexArray(_vertexArray);
        Graphics.Gl.DeleteBuffers([_vertices, _indices]);
        _generation = -1;
    }
}
