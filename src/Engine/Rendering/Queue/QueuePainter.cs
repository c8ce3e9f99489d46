using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace Vexmoor.Engine;

/// <summary>Joins the sorted items of a queue into batches and hands them to the device.</summary>
internal sealed class QueuePainter
{
    /// <summary>
    /// The software renderer prepares triangles on the calling thread and fills them on others, but only once it is told to begin.
    /// Told after this many, it does both at the same time. Each time costs the calling thread as much as a thousand triangles.
    /// </summary>
    private const int TrianglesOfAHandover = 48_000;

    private const int UsualBatches = 256;

    private readonly List<DrawItem> _batches = new(UsualBatches);
    private readonly GrowingArray<Vector4> _instances = new(InstanceData.UsualLength);
    private readonly InstanceBuffer _instanceBuffer = new();
    private readonly PropertyBlock _textureOfDraw = new();
    private int _batchesBehindCover;

    /// <summary><paramref name="coverItem"/> is the index of the item that draws the queue's own cover.</summary>
    public void Batch(ReadOnlySpan<DrawOrder> order, ReadOnlySpan<DrawItem> items, ReadOnlySpan<Vector4> instances, int coverItem)
    {
        _batchesBehindCover = 0;
        _batches.Clear();
        _instances.Clear();
        foreach (ref readonly DrawOrder place in order)
        {
            DrawItem item = items[place.Index];
            if (item.Geometry is GeometryStream stream)
            {
                item.First = stream.Order(item.First, item.Count);
            }
            else
            {
                ReadOnlySpan<Vector4> data = instances.Slice(item.First, item.Count * item.Stride);
                item.First = _instances.Count;
                data.CopyTo(_instances.Append(data.Length));
            }

            if (_batches.Count == 0 || !CollectionsMarshal.AsSpan(_batches)[^1].TryExtend(item))
            {
                _batches.Add(item);
            }

            if (place.Index == coverItem)
            {
                _batchesBehindCover = _batches.Count - 1;
            }
        }
    }

    public void Paint(RenderQueue queue, RenderTexture target, ReadOnlySpan<Rect> parts)
    {
        if (_instances.Count > 0)
        {
            _instanceBuffer.UploadAndBind(_instances.Span);
        }

        target.BindForDrawing();
        if (queue.CoveredBy is { } inFront)
        {
            BlockByDepth(inFront.PixelsOf(target));
        }

        Rect? hidden = queue.OwnCover?.PixelsOf(target);
        (bool depthWritten, bool depthCovered, bool blended) = (false, false, false);
        int handedOver = Graphics.Statistics.Triangles;
        for (int i = 0; i < _batches.Count; i++)
        {
            ref readonly DrawItem batch = ref CollectionsMarshal.AsSpan(_batches)[i];
            RenderState state = batch.Settings.Material.State;

            // Solid models have most of the triangles, what is blended over them most of the pixels.
            bool solidIsDone = !blended && state.Blend != BlendMode.Opaque;
            blended |= solidIsDone;
            if (Graphics.IsSoftware && Graphics.Statistics.Triangles - handedOver >= (solidIsDone ? 1 : TrianglesOfAHandover))
            {
                handedOver = Graphics.Statistics.Triangles;
                HandOver();
            }

            if (depthCovered && state.DepthTest)
            {
                ClearDepth();
                (depthWritten, depthCovered) = (false, false);
            }

            depthWritten |= state.DepthWrite;
            depthCovered |= depthWritten && queue.FlatDrawsResetDepth && !state.DepthTest;
            if (!parts.IsEmpty)
            {
                PaintIn(parts, ReachOf(batch, queue, target), batch, queue);
            }
            else if (i < _batchesBehindCover && hidden is { } pixels)
            {
                PaintAround(pixels, batch, queue, target);
            }
            else
            {
                Paint(batch, queue.Values);
            }
        }
    }

    private static void HandOver()
    {
        using RenderStatistics.DriverScope driver = Graphics.Statistics.InDriver();
        Graphics.Gl.Flush();
    }

    /// <summary>Sets the depth of these pixels to the nearest, so that they fail the depth test before they are shaded.</summary>
    private static void BlockByDepth(Rect pixels)
    {
        DeviceState.Scissor(pixels);
        Graphics.Gl.ClearDepth(0);
        ClearDepth();
        Graphics.Gl.ClearDepth(1);
        DeviceState.Scissor(null);
    }

    private static void ClearDepth()
    {
        DeviceState.Apply(RenderState.Solid);
        using RenderStatistics.DriverScope driver = Graphics.Statistics.InDriver();
        Graphics.Gl.Clear(ClearBufferMask.DepthBufferBit);
    }

    /// <summary>
    /// Draws a flat batch once for each strip around the hidden pixels that it reaches into, which is often none.
    /// A depth test would do as well, but for it a software renderer has to compile the UI's shaders a second time.
    /// </summary>
    private void PaintAround(Rect hidden, in DrawItem batch, RenderQueue queue, RenderTexture target)
    {
        Rect reached = ReachOf(batch, queue, target);
        if (batch.Area is null || !reached.Overlaps(hidden))
        {
            Paint(batch, queue.Values);
            return;
        }

        Span<Rect> strips = stackalloc Rect[Cover.StripCount];
        for (int index = 0; index < strips.Length; index++)
        {
            strips[index] = Cover.Strip(index, hidden, target);
        }

        PaintIn(strips, reached, batch, queue);
    }

    /// <summary>The pixels of a flat batch whose area is known.</summary>
    private static Rect ReachOf(in DrawItem batch, RenderQueue queue, RenderTexture target)
    {
        var size = new Vector2(target.Width, target.Height);
        Rect seen = queue.View.WorldToViewport(batch.Area.GetValueOrDefault());
        return new Rect(seen.Min * size, seen.Size * size);
    }

    private void PaintIn(ReadOnlySpan<Rect> parts, Rect reached, in DrawItem batch, RenderQueue queue)
    {
        foreach (Rect part in parts)
        {
            if (reached.Overlaps(part))
            {
                Paint(batch, queue.Values, part);
            }
        }
    }

    private unsafe void Paint(in DrawItem batch, PropertyBlock queueValues, Rect? scissor = null)
    {
        (Material? material, Texture? texture, PropertyBlock? values) = batch.Settings;
        var mesh = batch.Geometry as Mesh;
        _textureOfDraw.SetTexture(ShaderIds.MainTexture, texture);
        if (material.Shader.Use(
            material, mesh is not null, new ValueChain(values, _textureOfDraw, material.Values, queueValues)) is not { } program)
        {
            return;
        }

        int first = batch.First;
        int count = batch.Count;
        int copies = 1;
        if (mesh is null)
        {
            ((GeometryStream)batch.Geometry).Bind();
        }
        else
        {
            first = mesh.IsAlive ? mesh.Bind(batch.Submesh) : -1;
            count = mesh.CountIndices(batch.Submesh);
            copies = batch.Count;
            program.SetInstances(batch.First, batch.Stride);
        }

        if (first < 0)
        {
            return;
        }

        DeviceState.Apply(material.State);
        DeviceState.Scissor(scissor);
        Graphics.Statistics.Count(count / 3 * copies);
        using RenderStatistics.DriverScope driver = Graphics.Statistics.InDriver();
        Graphics.Gl.DrawElementsInstanced(GLEnum.Triangles, (uint)count, GLEnum.UnsignedInt, (void*)(first * sizeof(int)), (uint)copies);
        DeviceState.Scissor(null);
    }
}
