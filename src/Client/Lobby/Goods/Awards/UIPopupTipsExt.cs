namespace Vexmoor.Client;

/// <summary>A description beside the thing that was touched.</summary>
[ResourceConfig("UI/Prefabs/Common/UIPopupTipsExt", true)]
public sealed class UIPopupTipsExt : PassingTip<UIPopupTipsExt>
{
    private const float ScreenMargin = 12;

    /// <summary>At a side, the arrow stays this near to the top of the object.</summary>
    private const float MostArrowDrop = 34;

    /// <summary>By placement: the point of the object's rectangle, the pivot of the box, and the way from the one to the other.</summary>
    private static readonly (Vector2 Anchor, Vector2 Pivot, Vector2 Away)[] Sides =
    [
        (new(0.5f, 1), new(0.5f, 0), Vector2.UnitY),
        (new(0.5f, 0), new(0.5f, 1), -Vector2.UnitY),
        (new(0, 1), new(1, 1), -Vector2.UnitX),
        (new(1, 1), new(0, 1), Vector2.UnitX),
    ];

    public Text TxtTitle = null!;
    public Text TxtContent = null!;
    public SceneObject shadeGO = null!;
    public RectTransform TraRoot = null!;

    /// <summary>Unturned, it points downwards.</summary>
    public RectTransform Arrow = null!;

    public float OffsetDis = 10;

    [Names(AudioManager.ClipNames)]
    public string AudioTips = "Sound/UI/ui_open_des";

    public eTipsPos Placement { get; private set; }

    /// <summary>Without an object it hides the box.</summary>
    public static void ShowItem(SceneObject? obj, string? title, string? content, eTipsPos tp = eTipsPos.Auto, bool isNeedShade = false)
    {
        if (obj is not { IsAlive: true })
        {
            Hide();
            return;
        }

        ShowTip(window => window.Fill(obj.RectTransform, title ?? "", content ?? "", tp, isNeedShade));
    }

    /// <summary>Always placed automatically. A skin or a board opens its preview instead, except inside the award popup.</summary>
    public static void ShowItem(SceneObject? obj, GoodsData? gd, bool isNeedShade = false)
    {
        if (obj == null || gd == null)
        {
            Hide();
        }
        else if (gd.IsStaged() && !UIPopupAward.HasInstance)
        {
            UIPopupAward.GoodsPreview(gd);
        }
        else
        {
            ShowItem(obj, gd.Name, gd.Des.Replace(@"\n", "\n"), eTipsPos.Auto, isNeedShade);
            Existing?.TxtTitle.Color = gd.NameColor();
        }
    }

    public static void ShowItem(SceneObject? obj, Award? awd) => ShowItem(obj, awd == null ? null : GoodsData.Create(awd.Id, 0));

    private static Vector2 PointOf(Rect area, eTipsPos side) => area.Min + area.Size * Sides[(int)side].Anchor;

    private void Fill(RectTransform target, string title, string content, eTipsPos side, bool hasShade)
    {
        UISounds.Play(AudioTips);
        shadeGO.SetActive(hasShade);
        TxtTitle.SceneObject.SetActive(title != "");
        TxtTitle.Value = title;
        TxtTitle.Color = Theme.Color("text.main");
        TxtContent.Value = content;
        Layout.RebuildNow(TraRoot);

        Rect area = target.BoundsIn(RectTransform);
        Placement = TipPlacement.Choose(target, side).Side;
        (_, Vector2 pivot, Vector2 away) = Sides[(int)Placement];
        Vector2 point = PointOf(area, Placement) + away * OffsetDis;

        Vector2 size = TraRoot.Rect.Size;
        Rect screen = RectTransform.Rect;
        Vector2 margin = new(ScreenMargin);
        TraRoot.Pivot = pivot;
        var corner = Vector2.Clamp(point - size * pivot, screen.Min + margin, screen.Max - margin - size);
        TraRoot.LocalPosition = (corner + size * pivot).WithZ(0);

        point.Y -= away.X == 0 ? 0 : MathF.Min(MathF.Min(area.Height, size.Y) / 2, MostArrowDrop);
        Arrow.LocalPosition = point.WithZ(0);
        Arrow.LocalRotation = Quaternion.Euler(0, 0, float.RadiansToDegrees(MathF.Atan2(away.Y, away.X)) - 90);
    }
}
