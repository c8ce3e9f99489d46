namespace Vexmoor.Client;

/// <summary>
/// A developer's overlay: frames a second, and the length of this frame beside the line's delay. Its canvas starts hidden.
/// </summary>
public sealed class FPSManager : Component, IUpdate
{
    public SceneObject FpsCanvas = null!;
    public Text FpsText = null!;
    public Text TxtNetDelay = null!;
    public float UpdateInterval = 0.5f;

    private double _countStart;
    private int _frames;

    /// <summary>Round trip to the server of the hall or of the match; none elsewhere, and in a local match.</summary>
    private static int? DelayMs =>
        HallState.IsInstanceActive ? (int)HallConnector.Instance.Network.DelayMs : BattleState.Instance?.Server?.DelayMs;

    public void Update()
    {
        if (!FpsCanvas.ActiveSelf)
        {
            _frames = 0;
            _countStart = Time.Unscaled;
            return;
        }

        _frames++;
        if (Time.Unscaled - _countStart <= UpdateInterval)
        {
            return;
        }

        FpsText.Value = ((int)(_frames / (Time.Unscaled - _countStart))).ToString();
        TxtNetDelay.Value = DelayMs is { } delay ? $"{delay}({(int)(Time.UnscaledDelta * 1000)})Ms" : "";
        _frames = 0;
        _countStart = Time.Unscaled;
    }

    protected override void OnCreate() => FpsCanvas.SetActive(false);
}
