namespace Vexmoor.Client;

/// <summary>
/// Keeps the texts over the pieces few and apart. A new one steps a little aside or a line up; where that does not help,
/// or there are too many to read, the one that matters less goes.
/// </summary>
internal static class FloatTextCrowd
{
    public const int MostTexts = 7;

    /// <summary>The height of digits with their outline, as a share of the font's size.</summary>
    private const float InkHeight = 0.95f;

    private const float Gap = 7;

    /// <summary>Offsets to try, in text units, nearest first. Further away a text would seem to belong to a neighbour.</summary>
    private static readonly Vector2[] Steps = [new(0, 0), new(12, 0), new(-12, 0), new(0, 23), new(0, 30)];

    private static readonly List<Entry> Shown = [];

    /// <summary>Finds room for a text that has just begun, or ends it. False when it was ended.</summary>
    public static bool Admit(FloatText text, float weight, object owner)
    {
        Shown.RemoveAll(static entry => entry.IsOver);
        Shown.Sort(static (first, second) => second.Weight.CompareTo(first.Weight));
        if ((Shown.Count >= MostTexts && Shown[^1].Weight > weight) || StepAside(text) > weight)
        {
            text.End();
            return false;
        }

        Rect box = BoxOf(text);
        int kept = 1;
        foreach (Entry entry in Shown)
        {
            if (BoxOf(entry.Text).Overlaps(box) || ++kept > MostTexts)
            {
                entry.Text.End();
            }
        }

        Shown.Add(new Entry(text, text.Showing, weight, owner));
        return true;
    }

    /// <summary>Takes an owner's texts along.</summary>
    public static void Move(object owner, Vector3 way)
    {
        foreach (Entry entry in Shown)
        {
            if (entry.Owner == owner && !entry.IsOver)
            {
                entry.Text.Transform.LocalPosition += way;
            }
        }
    }

    /// <summary>What the text covers at its full size, as the camera sees it: in units at a distance of 1.</summary>
    public static Rect BoxOf(FloatText text)
    {
        Text label = text.Text[0];
        Vector3 middle = HudManager.CameraNode?.InverseTransformPoint(label.Transform.Position) ?? label.Transform.Position with { Z = 1 };
        Vector2 size = new Vector2(label.PreferredWidth + Gap, label.FontSize * InkHeight) * text.RotNode.WorldScale.X / middle.Z;
        return new Rect(middle.X / middle.Z - size.X / 2, middle.Y / middle.Z - size.Y / 2, size.X, size.Y);
    }

    /// <summary>Puts the text where it covers least, and answers the weight of that.</summary>
    private static float StepAside(FloatText text)
    {
        Vector3 home = text.Transform.Position, best = home;
        float least = float.PositiveInfinity;
        foreach (Vector2 step in Steps)
        {
            text.Transform.Position = home + (text.RotNode.TransformPoint(new Vector3(step, 0)) - text.RotNode.Position);
            Rect box = BoxOf(text);
            float covered = 0;
            foreach (Entry entry in Shown)
            {
                covered += BoxOf(entry.Text).Overlaps(box) ? entry.Weight : 0;
            }

            if (covered < least)
            {
                least = covered;
                best = text.Transform.Position;
            }
        }

        text.Transform.Position = best;
        return least;
    }

    private readonly record struct Entry(FloatText Text, int Showing, float FirstWeight, object Owner)
    {
        public bool IsOver => !Text.IsAlive || Text.Showing != Showing;

        /// <summary>A text matters the less the longer it has been seen, and not at all once it fades.</summary>
        public float Weight => Text.IsFading ? 0 : FirstWeight * (1.5f - Text.Age / Text.FloatTime);
    }
}
