/*
 * Supplies pointer targets that belong to the match's interface rather than to the board. The
 * three small classes each name one panel, while FollowUIElement picks a control by its
 * CurUIElementType. BaseFollow asks FindTarget again in every frame, so these lookups read the
 * current state and store nothing. A null result leaves the pointer where it was.
 */
namespace Vexmoor.Client.Guide;

public sealed class FollowEquipPanel : BaseFollow
{
    public override Transform FindTarget() => UIBattleEquipPanel.Instance.Window.Transform;
}

public sealed class FollowPlayerListPanel : BaseFollow
{
    public override Transform FindTarget() => UIBattlePlayerPanel.Instance.SimpleContent;
}

public sealed class FollowStorePanel : BaseFollow
{
    public override Transform FindTarget() => UIHeroSelectPanel.Instance.Transform;
}

public sealed class FollowUIElement : BaseFollow
{
    public UIElementType CurUIElementType;

    public enum UIElementType
    {
        ReadyButton,
        StoreButton,
        EquipButton,
        ExpButton,

        /// <summary>The Yes of the question that guards <see cref="ExpButton"/>.</summary>
        ExpConfirmButton,
        BackButton,
        LeaveButton,
        StarUpButton,
        StarUpOffer,
        DepotItem,
        Synergy,
        Gold,
        HostRow,
        Text_Stage = 100,
    }

    /// <summary>
    /// Null when no row of the simple list belongs to the host. GuideFollowHostPlayerHelper uses
    /// this lookup too.
    /// </summary>
    public static UIBattlePlayerElement? HostRow =>
        UIBattlePlayerPanel.Instance.BattlePlayerSimpleList.Find(static row => row.PlayerData == BattleStuff.HostPlayer);

    private static UIBattleInfoPanel Info => UIBattleInfoPanel.Instance;

    /// <summary>
    /// An element that is missing for now gives null rather than an error where the case allows for
    /// it. ExpConfirmButton falls through to the last case unless the open question is the one
    /// raised by the experience button. For StarUpOffer, an empty slot has no price, and comparing
    /// null with the host's gold is false, so it is passed over.
    /// </summary>
    public override Transform? FindTarget() => CurUIElementType switch
    {
        UIElementType.ReadyButton => Info.Button_Ready.Transform,
        UIElementType.StoreButton => Info.Button_Store.Transform,
        UIElementType.EquipButton => UIBattleEquipPanel.Instance.Button_Equip.Transform,
        UIElementType.ExpButton => Info.GuideButton_ReadChessBook.Transform,
        UIElementType.ExpConfirmButton when UISecondaryPopupView.Instance.IsAsking(Info.GuideButton_ReadChessBook.GuideData) =>
            UISecondaryPopupView.Instance.Button_Confirm.Transform,
        UIElementType.BackButton => Info.Button_BackHost.Transform,
        UIElementType.LeaveButton => GuidePanel.Instance.Button_Leave.Transform,
        UIElementType.StarUpButton =>
            GuideMatch.HandSlots.Find(static slot => GuideMatch.OffersStarUp(slot))?.MountView!.Button_StarUp.Transform,
        // Three equal cards in the shop are marked too, though the host has none of them.
        UIElementType.StarUpOffer => GuideMatch.ShopSlots.Find(static slot =>
            slot is { IsCanStarUp: true, IsExitSameCard: true } && slot.Data?.Res.BuyPrice <= GuideMatch.Host.Gold)?.Transform,
        UIElementType.DepotItem => GuideMatch.FirstEquip?.Transform,
        UIElementType.Synergy => UIBattleGroupBuffPanel.Instance.ActiveBuffs is [var first, ..] ? first.Transform : null,
        UIElementType.Gold => Info.Button_MoneyAction.Transform,
        UIElementType.HostRow => HostRow?.Transform,
        UIElementType.Text_Stage => Info.Text_Stage.Transform,
        _ => null,
    };
}
