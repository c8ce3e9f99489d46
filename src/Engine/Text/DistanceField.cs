namespace Vexmoor.Engine;

/// <summary>Turns an anti-aliased shape into a signed distance field: 128 on the edge, more inside, 0 at a given spread outside.</summary>
internal static class DistanceField
{
    private const float Far = 1e6f;

    /// <summary><paramref name="work"/> holds at least two numbers for each pixel.</summary>
    public static void FromCoverage(Span<byte> pixels, int width, int height, float spread, Span<float> work)
    {
        int count = width * height;
        Span<float> toInside = work[..count], toOutside = work.Slice(count, count);
        for (int i = 0; i < count; i++)
        {
            // A partly covered pixel tells how far its centre lies from the edge.
            float past = pixels[i] / 255f - 0.5f;
            toInside[i] = pixels[i] == 0 ? Far : past < 0 ? past * past : 0;
            toOutside[i] = pixels[i] == 255 ? Far : past > 0 ? past * past : 0;
        }

        Spread(toInside, width, height);
        Spread(toOutside, width, height);
        for (int i = 0; i < count; i++)
        {
            float distance = MathF.Sqrt(toOutside[i]) - MathF.Sqrt(toInside[i]);
            pixels[i] = (byte)Math.Clamp(MathF.Round(127.5f + 127.5f * distance / spread), 0, 255);
        }
    }

    private static void Spread(Span<float> squares, int width, int height)
    {
        int longest = Math.Max(width, height);
        Span<float> values = stackalloc float[longest];
        Span<float> starts = stackalloc float[longest + 1];
        Span<int> roots = stackalloc int[longest];
        for (int x = 0; x < width; x++)
        {
            SpreadLine(squares[x..], width, values[..height], starts, roots);
        }

        for (int y = 0; y < height; y++)
        {
            SpreadLine(squares[(y * width)..], 1, values[..width], starts, roots);
        }
    }

    /// <summary>Replaces a line by the lower envelope of the parabolas that stand on its squared distances.</summary>
    private static void SpreadLine(Span<float> line, int stride, Span<float> values, Span<float> starts, Span<int> roots)
    {
        int top = -1;
        for (int i = 0; i < values.Length; i++)
        {
            values[i] = line[i * stride];
            float start = float.NegativeInfinity;
            for (; top >= 0; top--)
            {
                int root = roots[top];
                start = (values[i] - values[root] + i * i - root * root) / (2 * (i - root));
                if (start > starts[top])
                {
                    break;
                }
            }

            roots[++top] = i;
            starts[top] = start;
        }

        starts[top + 1] = float.PositiveInfinity;
        for (int i = 0, k = 0; i < values.Length; i++)
        {
            while (starts[k + 1] < i)
            {
                k++;
            }

            line[i * stride] = values[roots[k]] + (i - roots[k]) * (i - roots[k]);
        }
    }
}
