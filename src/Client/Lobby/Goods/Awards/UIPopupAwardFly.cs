/*
 * Sends icons along curved paths to a counter and shrinks the counter's bias as they land.
 * ShowCandy opens the window and calls Launch, which resets the state and deals the amount out
 * over the child images. Update then advances one clock, on which Fly places each icon after its
 * own delay. CurPace and Bias both follow _type, so the order of the assignments in Launch
 * matters.
 */
namespace Vexmoor.Client;

/// <summary>
/// Lets a gain of candy or donuts fly to its counter. The bag must hold the gain already: a bias on the shown amount hides it first,
/// and each icon that lands gives its share back. Battle stars fly too, more slowly and without a bias.
/// </summary>
[ResourceConfig("UI/Prefabs/Common/UIPopupAwardFly", true)]
public sealed class UIPopupAwardFly : UIMenu<UIPopupAwardFly>, IUpdate
{
    private const float StartSpread = 0.05f, ControlSpread = 0.3f;
    private const int LeastIcons = 5;

    private static readonly Pace CandyPace = new(FlightSeconds: 0.7f, IntervalSeconds: 0.1f, MostIcons: int.MaxValue);
    private static readonly Pace StarPace = new(FlightSeconds: 1, IntervalSeconds: 0.2f, MostIcons: 8);

    /// <summary>The target when the caller names none.</summary>
    public Transform ObjCandy = null!;

    /// <summary>Its children are the icons; their number caps the flight.</summary>
    public Transform ObjsRoot = null!;

    [Names(AudioManager.ClipNames)]
    public string CandyAudio = "";

    [Names(AudioManager.ClipNames)]
    public string MoveAudio = "";

    private readonly List<IconFlyInfo> _icons = [];
    private ITEMTYPE _type;
    private Vector3 _end;
    private float _time;

    private Pace CurPace => _type == ITEMTYPE.BATTLE_STAR ? StarPace : CandyPace;

    /// <summary>
    /// The bias of the currency in _type. For other types, such as battle stars, it reads zero and
    /// ignores what is set, so callers need no check.
    /// </summary>
    private int Bias
    {
        get => _type switch
        {
            ITEMTYPE.MONEY => BagDataMgr.Instance.CandyShowBias,
            ITEMTYPE.DIAMOND => BagDataMgr.Instance.DonutsShowBias,
            _ => 0,
        };

        set
        {
            if (_type == ITEMTYPE.MONEY)
            {
                BagDataMgr.Instance.CandyShowBias = value;
            }
            else if (_type == ITEMTYPE.DIAMOND)
            {
                BagDataMgr.Instance.DonutsShowBias = value;
            }
        }
    }

    /// <summary><paramref name="startPos"/> is a world position on the UI. A flight that is still running is replaced.</summary>
    public static void ShowCandy(int candyCnt, Sprite? icon, Vector3 startPos, Transform? endTra, ITEMTYPE type) =>
        ShowWith(window => window.Launch(candyCnt, icon, startPos, endTra.IfAlive() ?? window.ObjCandy, type));

    public void Update()
    {
        // Ten candy icons have landed by 0.7 + 9 × 0.1 = 1.6 seconds, and the window closes from
        // 1.7. The test comes before the clock moves on, so even a long frame lets Fly land the
        // icons first.
        if (_time >= CurPace.FlightSeconds + CurPace.IntervalSeconds * _icons.Count)
        {
            Close();
            return;
        }

        _time += Time.Delta;
        for (int i = 0; i < _icons.Count; i++)
        {
            Fly(_icons[i], Mathf.Clamp01((_time - CurPace.IntervalSeconds * i) / CurPace.FlightSeconds));
        }
    }

    protected override void OnInvisable()
    {
        // An early close, or a remainder from the division in Launch, would otherwise leave a
        // counter showing too little.
        BagDataMgr.Instance.CandyShowBias = 0;
        BagDataMgr.Instance.DonutsShowBias = 0;
    }

    private static Vector3 Scatter(float spread) => new(EngineRandom.Range(-spread, spread), EngineRandom.Range(-spread, spread), 0);

    private void Launch(int amount, Sprite? sprite, Vector3 start, Transform target, ITEMTYPE type)
    {
        // Still under the old _type, so this clears the bias of the flight being replaced, even in
        // the other currency.
        Bias = 0;
        _type = type;
        _end = target.Position;
        _time = 0;
        _icons.Clear();
        Bias = -amount;
        UISounds.Play(MoveAudio);

        // With enough children, an amount of 7 gives 7 / 2 = 3 icons with a share of 2 each; the
        // last 1 stays hidden until the window goes. The lower bound of 1 also prevents a division
        // by zero below.
        int valued = Math.Max(1, Math.Min(Math.Min(ObjsRoot.ChildCount, CurPace.MostIcons), amount / 2));
        // Small gains are padded with icons that carry nothing: for 7, two of the five have a
        // share of 0.
        int shown = Math.Min(ObjsRoot.ChildCount, Math.Max(valued, LeastIcons));
        float distance = (_end - start).XY.Length();
        for (int i = 0; i < ObjsRoot.ChildCount; i++)
        {
            Image image = ObjsRoot.GetChild(i).GetComponent<Image>()!;
            image.SceneObject.SetActive(false);
            if (i < shown)
            {
                image.Sprite = sprite;
                Vector3 from = start + Scatter(StartSpread * distance);
                int share = i < valued ? amount / valued : 0;
                _icons.Add(new IconFlyInfo(image.Transform, from, from + Scatter(ControlSpread * distance), share));
            }
        }
    }

    private void Fly(IconFlyInfo icon, float progress)
    {
        float u = progress * progress;
        icon.Node.Position = icon.StartPos * (1 - u) * (1 - u) + icon.CtrlPos * 2 * u * (1 - u) + _end * u * u;
        icon.Node.SceneObject.SetActive(progress is > 0 and < 1);
        // Fly also runs for icons that have landed, so HasLanded makes sure that a share is given
        // back once.
        if (progress < 1 || icon.HasLanded)
        {
            return;
        }

        icon.HasLanded = true;
        Bias = Math.Min(0, Bias + icon.Share);
        UISounds.Play(CandyAudio);
    }

    private sealed record Pace(float FlightSeconds, float IntervalSeconds, int MostIcons);

    private sealed record IconFlyInfo(Transform Node, Vector3 StartPos, Vector3 CtrlPos, int Share)
    {
        public bool HasLanded { get; set; }
    }
}
