/*
 * Each check hooks one callback of the running match and calls Trigger, or sets IsTrigger itself,
 * when that callback arrives. Subscribe attaches the handler and returns the action that detaches
 * it, so the two must name the same event and handler. The source is held in a local that the
 * returned action captures, so detaching reaches the object that was attached to, whatever the
 * static lookups give by then.
 */
namespace Vexmoor.Client.Guide;

/// <summary>A piece of the host gains a star.</summary>
public sealed class AssemblyCard : EventCheck
{
    protected override Action Subscribe()
    {
        BattlePlayer source = GuideMatch.Host;
        source.AssemblyCardCallback += OnEvent;
        return () => source.AssemblyCardCallback -= OnEvent;
    }

    private void OnEvent(BattlePlayer player, ChessmanCardData card, List<ChessmanCardData> sources) => Trigger();
}

/// <summary>A piece is taken off the host's over-full board.</summary>
public sealed class BattleChessmanRemove : EventCheck
{
    protected override Action Subscribe()
    {
        BattlePlayer source = GuideMatch.Host;
        source.RemoveBattleChessmanCallback += OnEvent;
        return () => source.RemoveBattleChessmanCallback -= OnEvent;
    }

    private void OnEvent(BattlePlayer player) => Trigger();
}

/// <summary>The watched player's board changes in any way.</summary>
public sealed class GoToBattle : EventCheck
{
    protected override Action Subscribe()
    {
        // LockPlayer is read once here. If the watched player changes afterwards, the check still
        // listens to the first one.
        BattlePlayer source = BattleStuff.LockPlayer!;
        source.BattleCardsChangeCallback += OnEvent;
        return () => source.BattleCardsChangeCallback -= OnEvent;
    }

    private void OnEvent(BattlePlayer player) => Trigger();
}

/// <summary>
/// Any report of the host's Hp attribute counts, up or down, since the handler ignores the value it
/// is given.
/// </summary>
public sealed class PlayerHpChange : EventCheck
{
    protected override Action Subscribe()
    {
        BattlePlayerAttr source = GuideMatch.Host[BattlePlayerAttrType.Hp];
        source.ValueChangeCallback += OnEvent;
        return () => source.ValueChangeCallback -= OnEvent;
    }

    private void OnEvent(int health) => Trigger();
}

/// <summary>Equipment lands on the host's board.</summary>
public sealed class DrogEquip : EventCheck
{
    protected override Action Subscribe()
    {
        BattleArea source = GuideMatch.Host.BattleArea;
        source.DropEquipmentCallback += OnEvent;
        return () => source.DropEquipmentCallback -= OnEvent;
    }

    private void OnEvent(BattleAreaEquipmentItem item) => Trigger();
}

/// <summary>The host picks equipment up by hand.</summary>
public sealed class PickEquip : EventCheck
{
    protected override Action Subscribe()
    {
        BattleArea source = GuideMatch.Host.BattleArea;
        source.PickEquipmentCallback += OnEvent;
        return () => source.PickEquipmentCallback -= OnEvent;
    }

    /// <summary>
    /// An automatic pick leaves the flag as it was, so it neither triggers the check nor undoes an
    /// earlier pick by hand.
    /// </summary>
    private void OnEvent(BattleAreaEquipmentItem item, bool isAutomatic) => IsTrigger |= !isAutomatic;
}
