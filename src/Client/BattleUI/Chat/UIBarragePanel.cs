namespace Vexmoor.Client;

/// <summary>
/// The lines of news and chat that cross the match from right to left. The stall hides them, and under a panel or banner that would show
/// only their upper half they fly on unseen.
/// </summary>
[ResourceConfig("UI/Prefabs/Common/UIBarragePanel", true)]
public sealed class UIBarragePanel : UIMenu<UIBarragePanel>, ILateUpdate
{
    private const float LaneHeight = 40;
    private const float CoverSpeed = 300;

    // With this many free lanes the topmost is taken, so that the lines keep together.
    private const int PlentyOfLanes = 5;

    public UIBarrageElement BarrageElement = null!;
    public RectTransform Content = null!;
    public bool IsOpenBarrage;

    /// <summary>For the tutorial: no new line is shown.</summary>
    public bool IsForbiddenBarrage;

    private float _height;

    private static bool IsCovered => UIMatchRecordPanel.Instance is { IsOpen: true } || UIEquipComposeTreePanel.Instance is { IsOpen: true }
        || UITopTipWindow.Instance is { IsInTheBarrage: true };

    /// <summary>The lanes, from the top.</summary>
    public List<UIBarrageElement> CurShowBarrageList { get; } = [];

    /// <summary>Each content is a text, a sprite, an array of sprites, or a scene object, which is taken over.</summary>
    public void SendText(params object?[] contents)
    {
        if (!IsOpenBarrage || IsForbiddenBarrage || ChooseLane() is not { IsCrowded: false } lane)
        {
            foreach (SceneObject dropped in contents.OfType<SceneObject>())
            {
                dropped.Destroy();
            }

            return;
        }

        lane.EmitBarrage(RectTransform.Rect.Width, contents);
    }

    public void SetViewActive(bool isOpen)
    {
        IsOpenBarrage = isOpen;
        if (isOpen)
        {
            CreatBarrageWay();
        }
        else
        {
            ClearBarrageWay();
        }
    }

    public void LateUpdate() => Content.Size = Content.Size with
    {
        Y = Mathf.MoveTowards(Content.Size.Y, IsCovered ? 0 : _height, CoverSpeed * Time.Delta),
    };

    protected override void OnInitialize()
    {
        _height = Content.Rect.Height;
        IsOpenBarrage = GameSettings.Instance.BarrageOn;
        CreatBarrageWay();
        GameSettings.Instance.BarrageSetChangeCallback += SetViewActive;
    }

    protected override void OnUninitialize() => GameSettings.Instance.BarrageSetChangeCallback -= SetViewActive;

    private UIBarrageElement? ChooseLane() => CurShowBarrageList.FindAll(static lane => lane.CanEmit()) switch
    {
        [] => CurShowBarrageList.MinBy(static lane => lane.EmitCoolTime),
        { Count: < PlentyOfLanes } free => free[EngineRandom.Range(0, free.Count)],
        var free => free[0],
    };

    private void CreatBarrageWay()
    {
        for (int i = CurShowBarrageList.Count; i < _height / LaneHeight; i++)
        {
            SceneObject lane = BarrageElement.SceneObject.Clone(Content);
            lane.RectTransform.SetInsetAndSize(RectEdge.Top, i * LaneHeight, LaneHeight);
            lane.SetActive(true);
            CurShowBarrageList.Add(lane.GetComponent<UIBarrageElement>()!);
        }
    }

    private void ClearBarrageWay()
    {
        CurShowBarrageList.ForEach(static lane => lane.SceneObject.Destroy());
        CurShowBarrageList.Clear();
    }
}
