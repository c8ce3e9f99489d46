/*
 * Holds either a piece on the board or a card in the hand, never both, because each FreshData
 * clears the other and Clear empties both. The remaining members derive their answer from
 * whichever is set.
 */
namespace Vexmoor.Client;

/// <summary>The piece that a widget is mounted over: one on the board or one in a slot of the hand.</summary>
public sealed class RoleMountData
{
    public ChessmanBattleData? BattleCard { get; private set; }

    public HeroCardElement? HandCard { get; private set; }

    public bool IsBattleCard => BattleCard != null;

    public bool IsVailBattle => BattleCard?.IsVailModel == true;

    public bool IsVailHand => HandCard?.Data != null;

    public bool IsVail => IsVailBattle || IsVailHand;

    /// <summary>
    /// A board piece that fails IsVailBattle yields null, since its hand card is null as well. A
    /// hand card without a model gives its own slot.
    /// </summary>
    public Transform? MountPoint => IsVailBattle ? BattleCard!.Entity.Value!.PerformerCtrl.RootNode
        : HandCard?.Model?.Transform ?? HandCard?.Transform;

    public void FreshData(ChessmanBattleData battleCard)
    {
        BattleCard = battleCard;
        HandCard = null;
    }

    public void FreshData(HeroCardElement handCard)
    {
        BattleCard = null;
        HandCard = handCard;
    }

    public void Clear()
    {
        BattleCard = null;
        HandCard = null;
    }

    public ChessmanCardData? GetCardData() => IsVailBattle ? BattleCard!.Data : HandCard?.Data;

    public bool Equal(RoleMountData? other) => other != null && other.HandCard == HandCard && other.BattleCard == BattleCard;
}
