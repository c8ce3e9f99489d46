/*
 * Steps by which a lesson switches input, camera zoom, shop dragging, area switching and the
 * avatar's movement. Each copies its IsActive into a flag or call when the inherited Action runs
 * Apply, which happens only while GuideManager.IsGuide holds. Nothing here remembers the earlier
 * value, so a lesson that switches something off needs another step to switch it on again.
 */
namespace Vexmoor.Client.Guide;

/// <summary>Switched off, it silences <see cref="ClickScreen"/> too.</summary>
public sealed class InputAllSet : DataSet
{
    public bool IsActive;

    protected override void Apply() => EventSystem.Enabled = InputListenerManager.Instance.IsOpenAllInput = IsActive;
}

public sealed class InputDragSet : DataSet
{
    public bool IsActive;

    protected override void Apply() => InputListenerManager.Instance.IsOpenDrag = IsActive;
}

public sealed class InputDoubleSet : DataSet
{
    public bool IsActive;

    protected override void Apply() => InputListenerManager.Instance.IsOpenDouble = IsActive;
}

public sealed class InputLongPressSet : DataSet
{
    public bool IsActive;

    protected override void Apply() => InputListenerManager.Instance.IsOpenLongPress = IsActive;
}

/// <summary>Holds the host's avatar still.</summary>
public sealed class ChessmanPlayerPauseMove : DataSet
{
    public bool IsActive;

    /// <summary>
    /// Here true asks for the pause, whereas in the input switches true means allowed. With no
    /// board or no avatar on it, the step does nothing.
    /// </summary>
    protected override void Apply() => GuideMatch.Host.BattleArea?.Art.SelfChessPlayer?.PauseMove(IsActive);
}

public sealed class ZoomCameraSet : DataSet
{
    public bool IsActive;

    protected override void Apply() => UIBattleVexmoorPresenter.Instance.IsOpenZoomIn = IsActive;
}

public sealed class ShopCardDragActive : DataSet
{
    public bool IsActive;

    protected override bool WaitsAFrame => false;

    /// <summary>
    /// The presenter stores a prohibition, so the value is turned round: IsActive true writes
    /// false.
    /// </summary>
    protected override void Apply() => UIBattleVexmoorPresenter.Instance.IsForbiddenShopDrag = !IsActive;
}

public sealed class SwitchAreaActive : DataSet
{
    public bool IsActive;

    protected override bool WaitsAFrame => false;

    protected override void Apply() => UIBattlePlayerPanel.Instance.IsForbiddenSwitchArea = !IsActive;
}
