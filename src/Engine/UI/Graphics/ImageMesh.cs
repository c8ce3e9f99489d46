namespace Vexmoor.Engine;

/// <summary>Makes the mesh of an image for each of its types.</summary>
internal readonly struct ImageMesh(Image image, UIMesh mesh)
{
    private const int MostTilesInLine = 120;

    /// <summary>How many times smaller than its borders the middle of nine parts may be drawn.</summary>
    private const float MostSqueezed = 2;

    private readonly Sprite? _sprite = image.ActiveSprite;
    private readonly Color32 _color = image.Color;

    private Rect UV => _sprite?.Uv ?? default;

    private byte Paint => _sprite is null ? UIVertex.Solid : UIVertex.Picture;

    /// <summary>The texture coordinates that a mesh shows at a point.</summary>
    public static bool TryFindUV(UIMesh mesh, Vector2 point, out Vector2 uv)
    {
        for (int i = 0; i < mesh.Indices.Length; i += 3)
        {
            UIVertex a = mesh.Vertices[mesh.Indices[i]], b = mesh.Vertices[mesh.Indices[i + 1]], c = mesh.Vertices[mesh.Indices[i + 2]];
            Vector2 toB = (b.Position - a.Position).XY, toC = (c.Position - a.Position).XY, toPoint = point - a.Position.XY;
            float u = Vector2.Cross(toPoint, toC) / Vector2.Cross(toB, toC), v = Vector2.Cross(toB, toPoint) / Vector2.Cross(toB, toC);
            if (u >= 0 && v >= 0 && u + v <= 1)
            {
                uv = a.UV + (b.UV - a.UV) * u + (c.UV - a.UV) * v;
                return true;
            }
        }

        uv = default;
        return false;
    }

    /// <summary>The middle part of a mesh of nine, with a share of the border around it. None for other meshes.</summary>
    public static Rect? MiddleOfNine(UIMesh mesh, float borderShare)
    {
        const int TopRight = 1, BottomLeft = 3;
        if (mesh.Vertices.Length != 9 * 4)
        {
            return null;
        }

        ReadOnlySpan<UIVertex> first = mesh.Vertices[..4], last = mesh.Vertices[^4..];
        var from = Vector2.Lerp(first[TopRight].Position.XY, first[BottomLeft].Position.XY, borderShare);
        var to = Vector2.Lerp(last[BottomLeft].Position.XY, last[TopRight].Position.XY, borderShare);

        // A subclass may have mirrored the mesh.
        return Rect.FromMinMax(Vector2.Min(from, to), Vector2.Max(from, to));
    }

    public void Build(Rect rect)
    {
        if (image.Type == ImageType.Sliced)
        {
            rect = Part(rect, FilledPart());
        }

        if (rect.Width <= 0 || rect.Height <= 0)
        {
            return;
        }

        if (_sprite is not null && (image.Type == ImageType.Tiled || (image.Type == ImageType.Sliced && _sprite.Border != default)))
        {
            AddNineParts((_sprite.Outside * new Vector2(image.BorderScale)).Grow(rect), _sprite);
        }
        else if (_sprite is not null && image.Type == ImageType.Cover)
        {
            Vector2 shown = rect.Size / _sprite.Size;
            shown /= MathF.Max(shown.X, shown.Y);
            mesh.AddQuad(rect, _color, Part(UV, new Rect((Vector2.One - shown) / 2, shown)));
        }
        else if (image.Type != ImageType.Filled || image.FillAmount >= 1)
        {
            mesh.AddQuad(Stretched(rect), _color, UV, Paint);
        }
        else if (image.FillMethod >= FillMethod.Radial90)
        {
            AddFan(Stretched(rect));
        }
        else if (image.FillAmount > 0)
        {
            mesh.AddQuad(Part(Stretched(rect), FilledPart()), _color, Part(UV, FilledPart()), Paint);
        }
    }

    private static Rect Part(Rect whole, Rect part) => new(whole.Min + whole.Size * part.Min, whole.Size * part.Size);

    private Rect FilledPart()
    {
        float amount = image.FillAmount;
        float start = image.FillOrigin == 0 ? 0 : 1 - amount;
        return image.FillMethod == FillMethod.Vertical ? new Rect(0, start, 1, amount) : new Rect(start, 0, amount, 1);
    }

    /// <summary>Where the whole sprite lies when its widget is stretched over a rectangle.</summary>
    private Rect Stretched(Rect rect)
    {
        if (_sprite is null)
        {
            return rect;
        }

        Vector2 own = _sprite.Size - _sprite.Outside.Total;
        Vector2 scale = rect.Size / own;
        if (image.PreserveAspect)
        {
            scale = new Vector2(MathF.Min(scale.X, scale.Y));
            rect = new Rect(rect.Min + (rect.Size - own * scale) * image.AspectAnchor, own * scale);
        }

        return (_sprite.Outside * scale).Grow(rect);
    }

    private void AddNineParts(Rect area, Sprite sprite)
    {
        // Borders that don't fit shrink on both axes alike, so that corners stay round.
        Edges border = sprite.Border * new Vector2(1 / sprite.PixelsPerUnit);
        Vector2 room = area.Size / Vector2.Max(border.Total * image.BorderStretch, new Vector2(1e-3f));
        Vector2 scale = image.BorderStretch * MathF.Min(image.BorderScale, MathF.Min(room.X, room.Y));
        Rect inner = (border * scale).Shrink(area);
        Rect innerUV = (border * (UV.Size / sprite.Size)).Shrink(UV);
        ReadOnlySpan<Vector2> lines = [area.Min, inner.Min, inner.Max, area.Max];
        ReadOnlySpan<Vector2> uvs = [UV.Min, innerUV.Min, innerUV.Max, UV.Max];
        Vector2 tile = sprite.Size - border.Total;

        // Of a middle with less room only a part is shown. Squeezed further it would be read from a blurred copy, and its outline smear.
        Vector2 least = tile * scale / MostSqueezed;
        for (int part = 0; part < 9; part++)
        {
            (int x, int y) = (part % 3, part / 3);
            var cell = Rect.FromMinMax(new Vector2(lines[x].X, lines[y].Y), new Vector2(lines[x + 1].X, lines[y + 1].Y));
            var uv = Rect.FromMinMax(new Vector2(uvs[x].X, uvs[y].Y), new Vector2(uvs[x + 1].X, uvs[y + 1].Y));
            if (cell.Width > 0 && cell.Height > 0 && (part != 4 || image.FillCenter))
            {
                bool tiled = image.Type == ImageType.Tiled;
                AddTiles(cell, uv,
                    new Vector2(
                        x != 1 ? cell.Width : tiled && tile.X > 0 ? tile.X : MathF.Max(cell.Width, least.X),
                        y != 1 ? cell.Height : tiled && tile.Y > 0 ? tile.Y : MathF.Max(cell.Height, least.Y)));
            }
        }
    }

    private void AddTiles(Rect cell, Rect uv, Vector2 tile)
    {
        tile = Vector2.Max(tile, cell.Size / MostTilesInLine);
        for (float y = 0; y < cell.Height - 1e-3f; y += tile.Y)
        {
            for (float x = 0; x < cell.Width - 1e-3f; x += tile.X)
            {
                var size = Vector2.Min(tile, cell.Size - new Vector2(x, y));
                mesh.AddQuad(new Rect(cell.Min + new Vector2(x, y), size), _color, new Rect(uv.Min, uv.Size * size / tile));
            }
        }
    }

    /// <summary>
    /// Sweeps a square around its hub in eighths of a turn, so that every corner is a point of the fan. Angles run clockwise from up.
    /// </summary>
    private void AddFan(Rect area)
    {
        int origin = image.FillOrigin & 3;
        (Rect square, float first, float range) = image.FillMethod switch
        {
            FillMethod.Radial90 => (new Rect(origin < 2 ? -1 : 0, origin is 0 or 3 ? -1 : 0, 2, 2), origin * 2f, 2f),
            FillMethod.Radial180 when origin % 2 == 0 => (new Rect(0, origin == 0 ? -1 : 0, 1, 2), origin * 2f - 2, 4f),
            FillMethod.Radial180 => (new Rect(origin == 1 ? -1 : 0, 0, 2, 1), origin * 2f - 2, 4f),
            _ => (new Rect(0, 0, 1, 1), 4 - origin * 2f, 8f),
        };
        float sweep = range * image.FillAmount;
        AddPoint(area, square.Center);
        for (int step = 0; step - 1 < sweep; step++)
        {
            float done = MathF.Min(step, sweep);
            (float x, float y) = MathF.SinCos((first + (image.FillClockwise ? done : range - done)) * MathF.PI / 4);
            AddPoint(area, square.Center + new Vector2(x, y) / MathF.Max(MathF.Abs(x), MathF.Abs(y)) * square.Size / 2);
            if (step > 0)
            {
                mesh.AddTriangle(0, step, step + 1);
            }
        }
    }

    private void AddPoint(Rect area, Vector2 part) =>
        mesh.AddVertex(new UIVertex((area.Min + area.Size * part).WithZ(0), _color, UV.Min + UV.Size * part, Paint));
}
