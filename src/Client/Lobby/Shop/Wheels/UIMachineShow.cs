namespace Vexmoor.Client;

/// <summary>The reel: a ring of cells that moves upwards. The cell that leaves at the top comes in again below, with other goods.</summary>
public sealed class UIMachineShow : UILink, IUpdate
{
    private const float FramesPerSecond = 60;

    /// <summary>An odd number, so that one stands in the middle; the outer two are out of sight.</summary>
    public ItemShow[] picItem = [];

    /// <summary>Seconds of speeding up.</summary>
    public float runDelay = 1.5f;

    /// <summary>The share of full speed, over the share of the phase's time.</summary>
    public AnimationCurve runCurve = AnimationCurve.Linear(0, 0, 1, 1);

    public float smoothSpeed = 1;

    /// <summary>Seconds at full speed until the machine taps itself.</summary>
    public float smoothDelay = 4;

    /// <summary>Seconds of slowing down.</summary>
    public float stopDelay = 1.5f;

    /// <inheritdoc cref="runCurve"/>
    public AnimationCurve stopCurve = AnimationCurve.Linear(0, 1, 1, 0);

    public float minSpeed = 0.8f;

    /// <summary>Which of the cells that come in after the prize is known carries it, from 1.</summary>
    public int showCount = 1;

    private IReadOnlyList<GoodsData> _goods = [];
    private int _lowest;
    private float _offset;
    private int _enteredSinceTarget;
    private float _wayLeft;
    private float _timeLeft;

    /// <summary>Units in a sixtieth of a second.</summary>
    [Runtime]
    public float moveSpeed { get; set; }

    /// <summary>The reel is running.</summary>
    public bool isShow { get; private set; }

    /// <summary>The goods to stop on, once they are known.</summary>
    public GoodsData? Target { get; private set; }

    public ItemShow MiddleCell => picItem[(_lowest + picItem.Length / 2) % picItem.Length];

    private float Pitch => picItem[0].RectTransform.Rect.Height;

    private GoodsData? AnyGoods => _goods.Count == 0 ? null : _goods[EngineRandom.Range(0, _goods.Count)];

    public void Show(IReadOnlyList<GoodsData> listGoodsData)
    {
        _goods = listGoodsData;
        Target = null;
        _enteredSinceTarget = 0;
        isShow = true;
        Array.ForEach(picItem, cell => cell.InitUI(AnyGoods));
        PlaceCells();
    }

    /// <summary>
    /// Lets the reel slow down and stop on the first avatar or board among the awards, else on the first. Without any it stops at once.
    /// </summary>
    public void HideShow(List<AppendAward> awards)
    {
        var prizes = new AwardItem(awards);
        Target = prizes.FullShowGoods.Concat(prizes.ShowGoods).FirstOrDefault();
        isShow = Target != null;

        // Who slows down evenly needs twice the time of who runs on.
        _wayLeft = (showCount + picItem.Length / 2) * Pitch - _offset;
        _timeLeft = 2 * _wayLeft / (MathF.Max(moveSpeed, minSpeed) * FramesPerSecond);
    }

    /// <summary>Puts the prize into the middle at once.</summary>
    public void Stop()
    {
        while (isShow && Target != null)
        {
            HandOver();
        }

        PlaceCells();
    }

    public void Update()
    {
        if (!isShow)
        {
            return;
        }

        float step = Target == null ? moveSpeed * Time.Delta * FramesPerSecond : _wayLeft * Mathf.SlowingStep(ref _timeLeft, Time.Delta);
        _wayLeft -= step;
        _offset += step;
        while (isShow && _offset >= Pitch)
        {
            HandOver();
        }

        if (Target != null && _timeLeft <= 0)
        {
            Stop();
        }

        PlaceCells();
    }

    private void HandOver()
    {
        _offset -= Pitch;
        _lowest = (_lowest + picItem.Length - 1) % picItem.Length;
        _enteredSinceTarget += Target == null ? 0 : 1;
        picItem[_lowest].InitUI(_enteredSinceTarget == showCount ? Target : AnyGoods);
        if (_enteredSinceTarget == showCount + picItem.Length / 2)
        {
            _offset = 0;
            isShow = false;
        }
    }

    private void PlaceCells()
    {
        for (int place = 0; place < picItem.Length; place++)
        {
            int aboveMiddle = place - picItem.Length / 2;
            picItem[(_lowest + place) % picItem.Length].RectTransform.AnchoredPosition = new Vector2(0, aboveMiddle * Pitch + _offset);
        }
    }
}
