/*
 * Lists the configured staff, waits for PauseSeconds and then moves the content at an even speed
 * until the logo is in the middle of the view. Update kills the running roll on a drag or a
 * scroll.
 */
namespace Vexmoor.Client;

/// <summary>The people behind the game. The list rolls on to the logo by itself, until the player takes hold of it.</summary>
[ResourceConfig("UI/Prefabs/Hall/UIViewCredits", true)]
public sealed class UIViewCredits : UIMenu<UIViewCredits>, IUpdate
{
    private const float PauseSeconds = 0.5f, RollSeconds = 80;

    public ScrollView scrollRect = null!;
    public Text StaffText = null!;
    public RectTransform LogoTran = null!;

    private Tween? _roll;

    public void Update()
    {
        if (scrollRect.IsDragging || Input.Scroll != default)
        {
            _roll?.Kill();
        }
    }

    protected override void OnInitialize()
    {
        new ViewList<Text>(StaffText).Show(CfgDataMgr.Instance.StaffInfo.Staffs, (line, words) => line.Value = words);
        Invoke(CenterOnItem, PauseSeconds);
    }

    private void CenterOnItem()
    {
        RectTransform content = scrollRect.Content!;
        float view = scrollRect.Viewport.Rect.Height;
        float logoDepth = content.Rect.YMax - LogoTran.BoundsIn(content).Center.Y;
        // With the logo 3000 deep and a view of 800, the goal is 2600; content 3200 high ends the
        // roll at 2400. The inner Max keeps the limit from going below 0 for short content, on
        // which Clamp would throw.
        float end = Math.Clamp(logoDepth - view / 2, 0, MathF.Max(0, content.Rect.Height - view));
        _roll = Tween.To(this, () => content.AnchoredPosition.Y, y => content.AnchoredPosition = content.AnchoredPosition with { Y = y },
            end, RollSeconds).SetEase(Ease.Linear);
    }
}
