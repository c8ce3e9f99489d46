/*
 * Permissions that a lesson grants or withdraws, with IsActive true meaning allowed. Except in
 * BarrageView the flags behind them are prohibitions, so reading and writing both invert them;
 * change one side alone and a view would no longer read back what it set. The two banner views
 * also start their banner when they allow it.
 */
namespace Vexmoor.Client;

public sealed class PlayerDesView : SwitchView
{
    public override bool GetCurValue() => !UIBattlePlayerPanel.Instance.IsForbiddenDesWindow;

    protected override void Apply() => UIBattlePlayerPanel.Instance.IsForbiddenDesWindow = !IsActive;
}

public sealed class HideBuffView : SwitchView
{
    public override bool GetCurValue() => !UIBattleGroupBuffPanel.Instance.IsForbiddenHideBuff;

    protected override void Apply() => UIBattleGroupBuffPanel.Instance.IsForbiddenHideBuff = !IsActive;
}

public sealed class BarrageView : SwitchView
{
    public override bool GetCurValue() => UIBarragePanel.Instance.IsOpenBarrage;

    protected override void Apply() => UIBarragePanel.Instance.IsOpenBarrage = IsActive;
}

/// <summary>Allowing the opening banner shows it; in the tutorial it never comes by itself.</summary>
public sealed class GameStartTip : SwitchView
{
    public override bool GetCurValue() => !UIBattleVexmoorMode.Instance.IsForbiddenGameStart;

    protected override void Apply()
    {
        UIBattleVexmoorMode screen = UIBattleVexmoorMode.Instance;
        screen.IsForbiddenGameStart = !IsActive;
        if (IsActive)
        {
            // Runs on each Apply with true, even if the banner was allowed already, so a repeated
            // step starts the routine again.
            screen.StartRoutine(screen.PlayBattleStartEffect());
        }
    }
}

public sealed class RoundStartTip : SwitchView
{
    public override bool GetCurValue() => !UIBattleVexmoorMode.Instance.IsForbiddenRoundStart;

    protected override void Apply()
    {
        UIBattleVexmoorMode.Instance.IsForbiddenRoundStart = !IsActive;
        if (IsActive)
        {
            // Called after the flag is cleared, and again on each further Apply with true.
            UIBattleVexmoorMode.Instance.FirstRoundStartTip();
        }
    }
}
