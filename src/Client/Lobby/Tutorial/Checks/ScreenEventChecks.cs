/*
 * These checks listen to the match's panels and to raw touch input rather than to the match's
 * data. Most pass a panel's event straight to Trigger; HandToBattle filters by the kind of move,
 * and ClickScreen pairs a press with its release and also polls a key. Subscribe reads the panel's
 * Instance at once, so the panel must exist by then, and it returns the action that detaches from
 * that same panel.
 */
using static Vexmoor.Simulation.CommandMoveChessman;

namespace Vexmoor.Client.Guide;

public sealed class BuyCard : EventCheck
{
    protected override Action Subscribe()
    {
        UIBattleVexmoorPresenter source = UIBattleVexmoorPresenter.Instance;
        source.BuyCardEvent += Trigger;
        return () => source.BuyCardEvent -= Trigger;
    }
}

public sealed class HandToBattle : EventCheck
{
    protected override Action Subscribe()
    {
        UIBattleVexmoorPresenter source = UIBattleVexmoorPresenter.Instance;
        source.PlayerPresenterEvent += OnEvent;
        return () => source.PlayerPresenterEvent -= OnEvent;
    }

    /// <summary>
    /// Other moves leave the flag alone, so a later move of another kind does not cancel a
    /// hand-to-board move already seen.
    /// </summary>
    private void OnEvent(EMoveType move) => IsTrigger |= move == EMoveType.HandToBattle;
}

public sealed class ClickCloseStore : EventCheck
{
    protected override Action Subscribe()
    {
        UIBattleInfoPanel source = UIBattleInfoPanel.Instance;
        source.ClickCloseStoreEvent += Trigger;
        return () => source.ClickCloseStoreEvent -= Trigger;
    }
}

/// <summary>The shop opens by itself.</summary>
public sealed class StoreViewOpen : EventCheck
{
    protected override Action Subscribe()
    {
        UIHeroSelectPanel source = UIHeroSelectPanel.Instance;
        source.StoreAutoOpenEvent += Trigger;
        return () => source.StoreAutoOpenEvent -= Trigger;
    }
}

/// <summary>The depot's list is refreshed while it holds something.</summary>
public sealed class GetEquip : EventCheck
{
    protected override Action Subscribe()
    {
        UIBattleEquipPanel source = UIBattleEquipPanel.Instance;
        source.ExitEquipEvent += Trigger;
        return () => source.ExitEquipEvent -= Trigger;
    }
}

public sealed class WearEquip : EventCheck
{
    protected override Action Subscribe()
    {
        UIBattleEquipPanel source = UIBattleEquipPanel.Instance;
        source.WearEquipEvent += Trigger;
        return () => source.WearEquipEvent -= Trigger;
    }
}

/// <summary>The star-up marks are refreshed while the bench holds a card.</summary>
public sealed class HandCanStarUp : EventCheck
{
    protected override Action Subscribe()
    {
        UIChessmanPresenterPanel source = UIChessmanPresenterPanel.Instance;
        source.CanStarUpEvent += Trigger;
        return () => source.CanStarUpEvent -= Trigger;
    }
}

/// <summary>A synergy reaches a higher tier.</summary>
public sealed class TriggerGroupBuff : EventCheck
{
    protected override Action Subscribe()
    {
        UIBattleGroupBuffPanel source = UIBattleGroupBuffPanel.Instance;
        source.TriggerBuffEffectEvent += Trigger;
        return () => source.TriggerBuffEffectEvent -= Trigger;
    }
}

/// <summary>A press and its release, anywhere but on the way out and its question. Enter does as well.</summary>
public sealed class ClickScreen : EventCheck
{
    /// <summary>
    /// Whether the latest press counts. It is decided at the press and carried to the release,
    /// which may happen when the screen looks different.
    /// </summary>
    private bool _isTouchDown;

    /// <summary>
    /// The key has no callback here, so it is tested whenever this is read, and only while the
    /// event system is enabled and no popup dialog shows. A touch arrives through IsTrigger
    /// instead.
    /// </summary>
    protected override bool HasHappened =>
        IsTrigger || (Input.WentDown(Key.Enter) && EventSystem.Enabled && !UIPopupDialog.IsVisable);

    protected override Action Subscribe()
    {
        // Forgets a press from an earlier subscription, so that a release whose press came before
        // this one does not count.
        _isTouchDown = false;
        InputListenerManager.RegisterTouchDownEvent(OnTouchDown);
        InputListenerManager.RegisterTouchUpEvent(OnTouchUp);
        return () =>
        {
            InputListenerManager.UnRegisterTouchDownEvent(OnTouchDown);
            InputListenerManager.UnRegisterTouchUpEvent(OnTouchUp);
        };
    }

    private void OnTouchDown()
    {
        _isTouchDown = !UIPopupDialog.IsVisable && !GuidePanel.Instance.Button_Leave.Transform.IsTouched();
        // A new press withdraws the result of the last one until its own release. A valid tap
        // followed by a press on the leave button therefore ends as false.
        IsTrigger = false;
    }

    /// <summary>
    /// Assigned rather than combined with |=, so a release after a rejected press gives false.
    /// </summary>
    private void OnTouchUp() => IsTrigger = _isTouchDown;
}
