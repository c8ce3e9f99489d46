using System.Collections;

namespace Vexmoor.Client;

/// <summary>Runs the lessons of the tutorial match. Every routine of a node, a check or a follow runs on it and ends with it.</summary>
public sealed partial class GuideManager : MonoSingleton<GuideManager>
{
    private const int LessonCount = 3;

    private static readonly List<string> FirstGuideList =
        [GuideRecords.Offered, GuideRecords.Accepted, GuideRecords.Declined, GuideRecords.Complete, GuideRecords.InHall];

    private readonly List<GuideNodeView> _curGuideNodes = [];
    private readonly List<IGuideNode> _mustStepNodes = [];
    private Routine? _guideCor;

    public enum State
    {
        None,
        Run,
        Over,
    }

    /// <summary>The present match is the tutorial. Read from the match itself, so it cannot outlast it.</summary>
    public static bool IsGuide => BattleStuff.BattleCreateInfo is { IsGuide: true };

    public List<IGuideNode> OverNodes { get; } = [];

    public State CurState { get; private set; }

    public static void EnterGuideBattle()
    {
        PlayerInfo player = SelfPlayerInfo.Instance.PlayerInfo;
        OnlineState.Instance.Fsm.EnterState(BattleState.Name,
            BattleCreateInfo.CreateGuideBattle(player.UserId, player.UserName, player.headIconId, player.ChessPlayerSkin));
    }

    public static void LoadGuide()
    {
        CreateInstance();
        Instance.Install(Enumerable.Range(1, LessonCount).Select(GetConfig).OfType<GuideConfig>()
            .SelectMany(config => config.GuideLesson.GuideShowNodes));
    }

    public static void LeaveGuide()
    {
        SetGuideProgress(GuideProgressState.Over);
        BattleState.Instance.ProcessLeaveBattle();
        DestroyInstance();
    }

    /// <summary>Leaves any match; leaving the tutorial ends it for good.</summary>
    public static void LeaveMatch()
    {
        if (IsGuide)
        {
            LeaveGuide();
        }
        else
        {
            BattleState.Instance.ProcessLeaveBattle();
        }
    }

    public override void Initialize() => GuidePanel.CreateInstance(UIBattleVexmoorMode.Instance.GuidePoint);

    public override void Uninitialize()
    {
        StopAllRoutines();
        GuidePanel.DestroyInstance();
        CurState = State.None;

        // These switches outlive the match, and a lesson may have been left while they were off.
        EventSystem.Enabled = true;
        if (InputListenerManager.HasInstance)
        {
            InputListenerManager input = InputListenerManager.Instance;
            input.IsOpenAllInput = input.IsOpenDrag = input.IsOpenDouble = input.IsOpenLongPress = true;
        }
    }

    /// <summary>Starts all these nodes at once, unless lessons run already.</summary>
    public void Install(IEnumerable<GuideNodeView> nodes)
    {
        if (_guideCor == null)
        {
            _curGuideNodes.AddRange(nodes);
            CurState = State.Run;
            _guideCor = StartRoutine(Run());
        }
    }

    /// <summary>The id of a record: the fixed names come first, then the nodes. 0 for any other name.</summary>
    public uint GetGuideIndex(string key)
    {
        int node = _curGuideNodes.FindIndex(view => view.Node.GetNodeKey() == key);
        return (uint)(FirstGuideList.Contains(key) ? FirstGuideList.IndexOf(key) : node < 0 ? 0 : FirstGuideList.Count + node);
    }

    private static GuideConfig? GetConfig(int id)
    {
        string key = GuideConfig.KeyPrefix + id;
        GuideConfig? config = Assets.Contains(key, typeof(Template))
            ? PrefabInstance<GuideConfig>.Create(key, useBundle: true, GuidePanel.Instance.ConfigContent)
            : null;
        config?.RectTransform.Place(Vector2.Zero, Vector2.One, Vector2.Zero, GuidePanel.Instance.Content.SizeDelta);
        return config;
    }

    private IEnumerator Run()
    {
        _mustStepNodes.AddRange(_curGuideNodes.Select(view => view.Node).Where(node => node.CheckIsMustStep()));
        foreach (GuideNodeView view in _curGuideNodes)
        {
            view.Node.OverCallback += OnOverNode;
            StartRoutine(view.Node.Enter());
        }

        yield return Wait.Until(() => _mustStepNodes.Count == 0);
        CurState = State.Over;
        SetGuideProgress(GuideProgressState.Over);
    }

    private void OnOverNode(IGuideNode node)
    {
        node.OverCallback -= OnOverNode;
        OverNodes.Add(node);
        _mustStepNodes.Remove(node);
    }
}
