using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace Vexmoor.Engine;

/// <summary>Joins the sorted items of a queue into batches and hands them to the device.</summary>
internal sealed class QueuePainter
{
    /// <summary>
    /// The software renderer prepares triangles on the calling thread and fills them on others, but only once it is told to begin.
    /// Told after this many, it does both at the same time.
    /// </summary>
    private const int TrianglesOfAHandover = 6000;

    /// <summary>A cover pays for its depth test from this share of the target on.</summary>
    private const float LeastCover = 0.25f;

    private readonly List<DrawItem> _batches = [];
    private readonly GrowingArray<Vector4> _instances = new();
    private readonly InstanceBuffer _instanceBuffer = new();
    private readonly PropertyBlock _textureOfDraw = new();
    private int _batchesBehindCover;

    public void Batch(ReadOnlySpan<DrawOrder> order, ReadOnlySpan<DrawItem> items, ReadOnlySpan<Vector4> instances, int cover)
    {
        _batchesBehindCover = 0;
        _batches.Clear();
        _instances.Clear();
        foreach (ref readonly var place in order)
        {
            var item = items[place.Index];
            if (item.Geometry is GeometryStream stream)
            {
                item.First = stream.Order(item.First, item.Count);
            }
            else
            {
                var data = instances.Slice(item.First, item.Count * item.Stride);
                item.First = _instances.Count;
                data.CopyTo(_instances.Append(data.Length));
            }

            if (_batches.Count == 0 || !CollectionsMarshal.AsSpan(_batches)[^1].TryExtend(item))
            {
                _batches.Add(item);
            }

            _batchesBehindCover = place.Index == cover ? _batches.Count - 1 : _batchesBehindCover;
        }
    }

    public void Paint(RenderQueue queue, RenderTexture target, Rect cover)
    {
        if (_instances.Count > 0)
        {
            _instanceBuffer.UploadAndBind(_instances.Span);
        }

        target.BindForDrawing();
        var hidden = Hide(cover, target);
        var (depthWritten, depthCovered) = (false, hidden > 0);
        var handedOver = Graphics.Statistics.Triangles;
        foreach (ref readonly var batch in CollectionsMarshal.AsSpan(_batches))
        {
            var state = batch.Settings.Material.State;
            if (depthCovered && state.DepthTest)
            {
                ClearDepth();
                (depthWritten, depthCovered) = (false, false);
            }

            depthWritten |= state.DepthWrite;
            depthCovered |= depthWritten && queue.FlatDrawsResetDepth && !state.DepthTest;
            Paint(batch, queue.Values, hidden-- > 0 ? state with { DepthTest = true } : state);
            if (Graphics.IsSoftware && Graphics.Statistics.Triangles - handedOver >= TrianglesOfAHandover)
            {
                handedOver = Graphics.Statistics.Triangles;
                using var driver = Graphics.Statistics.InDriver();
                Graphics.Gl.Flush();
            }
        }
    }

    /// <summary>
    /// Sets the depth inside the cover to the nearest, and answers how many of the first batches are to be tested against it:
    /// those behind the cover, up to the first that needs the depth for itself.
    /// </summary>
    private int Hide(Rect cover, RenderTexture target)
    {
        if (cover.Width <= 2 || cover.Height <= 2 || cover.Width * cover.Height < LeastCover * target.Width * target.Height)
        {
            return 0;
        }

        var count = 0;
        while (count < _batchesBehindCover && _batches[count].Settings.Material.State is { DepthTest: false, DepthWrite: false })
        {
            count++;
        }

        if (count > 0)
        {
            var gl = Graphics.Gl;
            gl.Enable(EnableCap.ScissorTest);
            gl.Scissor((int)cover.X + 1, (int)cover.Y + 1, (uint)cover.Width - 2, (uint)cover.Height - 2);
            gl.ClearDepth(0);
            ClearDepth();
            gl.ClearDepth(1);
            gl.Disable(EnableCap.ScissorTest);
        }

        return count;
    }

    private static void ClearDepth()
    {
        DeviceState.Apply(RenderState.Solid);
        using var driver = Graphics.Statistics.InDriver();
        Graphics.Gl.Clear(ClearBufferMask.DepthBufferBit);
    }

    private unsafe void Paint(in DrawItem batch, PropertyBlock queueValues, RenderState state)
    {
        var (material, texture, values) = batch.Settings;
        var mesh = batch.Geometry as Mesh;
        _textureOfDraw.SetTexture(ShaderIds.MainTexture, texture);
        if (material.Shader.Use(
            material, mesh is not null, new ValueChain(values, _textureOfDraw, material.Values, queueValues)) is not { } program)
        {
            return;
        }

        var (first, count, copies) = (batch.First, batch.Count, 1);
        if (mesh is null)
        {
            ((GeometryStream)batch.Geometry).Bind();
        }
        else
        {
            (first, count, copies) = (mesh.IsAlive ? mesh.Bind(batch.Submesh) : -1, mesh.GetIndices(batch.Submesh).Length, batch.Count);
            program.SetInstances(batch.First, batch.Stride);
        }

        if (first < 0)
        {
            return;
        }

        DeviceState.Apply(state);
        Graphics.Statistics.Count(count / 3 * copies);
        using var driver = Graphics.Statistics.InDriver();
        Graphics.Gl.DrawElementsInstanced(GLEnum.Triangles, (uint)count, GLEnum.UnsignedInt, (void*)(first * sizeof(int)), (uint)copies);
    }
}
