namespace Vexmoor.Client;

/// <summary>Shows a tap or a drag, again and again. Its pivot is the fingertip.</summary>
[NeedsRect]
public sealed class GuideHand : Component
{
    public const float Height = 72;

    private const float TapSeconds = 0.7f, TapWay = 10;
    private const float DragSeconds = 1.8f, DragRest = 0.2f;

    /// <summary>Marks where a drag ends.</summary>
    public RectTransform DropMark = null!;

    public Vector3 Aim { get; private set; }

    public Vector3? Drop { get; private set; }

    public void Show(Vector3 aim, Vector3? drop, float seconds)
    {
        Aim = aim;
        Drop = drop;
        DropMark.SceneObject.SetActive(drop != null);
        if (drop is { } end)
        {
            float way = Mathf.Clamp01((seconds % DragSeconds / DragSeconds - DragRest) / (1 - 2 * DragRest));
            DropMark.Position = end;
            Transform.Position = Vector3.Lerp(aim, end, Wave(way / 2));
        }
        else
        {
            Transform.Position = aim - Vector3.UnitY * TapWay * Wave(seconds / TapSeconds);
        }
    }

    // From 0 to 1 and back in one turn.
    private static float Wave(float turns) => (1 - MathF.Cos(turns * MathF.Tau)) / 2;
}
