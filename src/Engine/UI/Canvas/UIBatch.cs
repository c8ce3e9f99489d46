namespace Vexmoor.Engine;

/// <summary>
/// What cuts a graphic off, in the world: the common area of all masks with its fading edges, and the innermost rounded one.
/// </summary>
internal readonly record struct ClipShape(Rect Area, Edges Fade, Rect Rounded, float Radius)
{
    public static readonly ClipShape None = new(new Rect(-1e5f, -1e5f, 2e5f, 2e5f), default, default, 0);

    /// <summary>Whether an area stays clear of every edge, fade and round corner.</summary>
    public bool Spares(Rect area) =>
        Holds(Fade.Shrink(Area), area, 1) && (Radius == 0 || Holds(Rounded, area, Radius + 1));

    public ClipShape Within(Rect area, Edges fade, float radius)
    {
        ClipShape shape = radius > 0 ? this with { Rounded = area, Radius = radius } : this;
        return shape with
        {
            Area = Area.Intersect(area),
            Fade = new Edges(
                area.X >= Area.X ? fade.Left : Fade.Left,
                area.XMax <= Area.XMax ? fade.Right : Fade.Right,
                area.YMax <= Area.YMax ? fade.Top : Fade.Top,
                area.Y >= Area.Y ? fade.Bottom : Fade.Bottom),
        };
    }

    private static bool Holds(Rect outer, Rect inner, float margin) =>
        inner.X >= outer.X + margin && inner.XMax <= outer.XMax - margin
        && inner.Y >= outer.Y + margin && inner.YMax <= outer.YMax - margin;
}

/// <summary>
/// The textures and clip shapes that one draw call can choose from. Vertices name theirs by number,
/// so graphics with different pictures and masks are drawn together, in order, until a table is full.
/// A software renderer compiles the shader anew, for up to a second, whenever a slot holds another kind of texture than before.
/// So the first slots take the pictures of any size and the others those whose sides are powers of two, and none stays empty.
/// </summary>
internal sealed class UIBatch
{
    private const int MostClips = 48;
    private const int VectorsOfClip = 4;
    private const int Slots = 7;
    private const int SlotsOfAnySize = 4;
    private const int UsualBatches = 32;

    private static readonly int[] _textureIds = [.. Enumerable.Range(0, Slots).Select(slot => ShaderIds.Of($"_Pictures[{slot}]"))];
    private static readonly int _glyphsId = ShaderIds.Of("_Glyphs");
    private static readonly int _clipsId = ShaderIds.Of("_Clips");
    private static readonly Texture2D _unusedOfAnySize = new(3, 3) { MipLevels = 1 };
    private static readonly Texture2D _unusedPowerOfTwo = new(2, 2) { MipLevels = 1 };
    private static readonly List<UIBatch> _pool = [.. Enumerable.Range(0, UsualBatches).Select(_ => new UIBatch())];
    private static int _current;
    private static int _frame = -1;

    private readonly Texture?[] _textures = new Texture?[Slots];
    private readonly List<ClipShape> _clips = new(MostClips);
    private readonly Vector4[] _clipVectors = new Vector4[MostClips * VectorsOfClip];

    // Every value is set once at its full size, so that no later frame has to make room.
    private UIBatch()
    {
        Values.SetVectors(_clipsId, _clipVectors);
        Clear();
    }

    public PropertyBlock Values { get; } = new();

    public static UIBatch For(Texture? texture, in ClipShape clip, out byte textureSlot, out byte clipSlot)
    {
        if (Setting.Change(ref _frame, Time.FrameCount))
        {
            _pool[_current = 0].Clear();
        }

        while (!_pool[_current].TryAdd(texture, out textureSlot) || !_pool[_current].TryAdd(clip, out clipSlot))
        {
            if (++_current == _pool.Count)
            {
                _pool.Add(new UIBatch());
            }

            _pool[_current].Clear();
        }

        return _pool[_current];
    }

    private void Clear()
    {
        Array.Clear(_textures);
        _clips.Clear();
        Values.Clear();
        Values.SetTexture(_glyphsId, GlyphAtlas.Texture);
        for (int slot = 0; slot < Slots; slot++)
        {
            Values.SetTexture(_textureIds[slot], slot < SlotsOfAnySize ? _unusedOfAnySize : _unusedPowerOfTwo);
        }

        TryAdd(ClipShape.None, out _);
    }

    private bool TryAdd(Texture? texture, out byte slot)
    {
        slot = 0;
        if (texture is null)
        {
            return true;
        }

        bool isPowerOfTwo = int.IsPow2(texture.Width) && int.IsPow2(texture.Height);
        for (slot = (byte)(isPowerOfTwo ? SlotsOfAnySize : 0); slot < (isPowerOfTwo ? Slots : SlotsOfAnySize); slot++)
        {
            if (_textures[slot] is null)
            {
                Values.SetTexture(_textureIds[slot], _textures[slot] = texture);
            }

            if (_textures[slot] == texture)
            {
                return true;
            }
        }

        return false;
    }

    private bool TryAdd(in ClipShape clip, out byte slot)
    {
        int found = _clips.Count > 0 && clip.Radius == 0 && clip.Area == ClipShape.None.Area ? 0 : _clips.LastIndexOf(clip);
        slot = (byte)(found < 0 ? _clips.Count : found);
        if (found >= 0 || _clips.Count == MostClips)
        {
            return found >= 0;
        }

        _clips.Add(clip);
        Span<Vector4> vectors = _clipVectors.AsSpan(0, _clips.Count * VectorsOfClip);
        vectors[^4] = new Vector4(clip.Area.X, clip.Area.Y, clip.Area.XMax, clip.Area.YMax);
        vectors[^3] = new Vector4(clip.Fade.Left, clip.Fade.Bottom, clip.Fade.Right, clip.Fade.Top);
        vectors[^2] = new Vector4(clip.Rounded.Center, clip.Rounded.Width / 2, clip.Rounded.Height / 2);
        vectors[^1] = new Vector4(MathF.Min(clip.Radius, MathF.Min(clip.Rounded.Width, clip.Rounded.Height) / 2));
        Values.SetVectors(_clipsId, vectors);
        return true;
    }
}
