/*
 * Plays the effects, sounds and animations for merges, forced sales and equipment on the watched
 * board. OnLockArea subscribes the handlers and OnUnlockArea removes them. A merge shows its
 * vanish and hand effects at once, but leaves the new card in CurAssemblyChessman and raises
 * IsChessmanInfoChange. LateUpdate then calls FreshChessmanChangeInfo, which does the recount and
 * the star-up animation, so several card changes in one frame cost a single recount.
 */
namespace Vexmoor.Client;

// What is shown when the watched player's cards merge, are sold, or gain equipment. While the match catches up, nobody is watched.
public sealed partial class UIBattleInfoPanel
{
    private const float VanishSeconds = 2;
    private const float SaleSeconds = 3;

    /// <summary>Asks for the piece count and the star-up marks to be worked out again at the end of the frame.</summary>
    [Runtime]
    public bool IsChessmanInfoChange { get; set; }

    /// <summary>The card that has just gained a star, until that is shown.</summary>
    public ChessmanCardData? CurAssemblyChessman { get; private set; }

    /// <summary>A card has gained a star at some time in this match.</summary>
    public bool IsExitAssemblyRecord { get; private set; }

    private static void OnAreaEquipDrog(BattleAreaEquipmentItem item) => UISounds.Play("Sound/UI:equipdrop");

    /// <summary>
    /// A missing parent means that the card has no visible place, so nothing is played. An effect
    /// that is placed by position alone has to call AutoDestroyManager itself, as
    /// OnRemoveBattleToStore does.
    /// </summary>
    private static void Spawn(string? key, Transform? parent, float seconds)
    {
        if (parent != null)
        {
            AutoDestroyManager.Instance.AddAsync(key, parent, Vector3.Zero, Vector3.One, Quaternion.Identity, seconds);
        }
    }

    private void OnCardsChange(BattlePlayer player) => IsChessmanInfoChange = true;

    private void OnAssemblyCard(BattlePlayer player, ChessmanCardData card, List<ChessmanCardData> consumed)
    {
        // Only the latest merge is kept: a second one before LateUpdate replaces the first, which
        // then gets no star-up animation.
        CurAssemblyChessman = card;
        IsExitAssemblyRecord = IsChessmanInfoChange = true;
        if (card.State == ChessmanCardState.OnHand && UIBattleHelper.FindHandSlot(player.ID, card.PosX) is { } slot)
        {
            ShowHandStarUp(player, slot.Transform, consumed);
        }

        foreach (ChessmanCardData gone in consumed)
        {
            // The new card now stands where this one stood, so a vanishing effect there would
            // cover it. State is compared too, because hand and board positions can have equal
            // numbers.
            if ((gone.PosX, gone.PosY) == (card.PosX, card.PosY) && gone.State == card.State)
            {
                continue;
            }

            Transform? place = gone.State switch
            {
                ChessmanCardState.OnHand => UIBattleHelper.FindHandSlot(player.ID, gone.PosX)?.Transform,
                ChessmanCardState.InBattle => player.BattleArea.GridMgr.GetGrid(gone.PosX, gone.PosY)?.Entity?.PerformerCtrl.RootNode,
                _ => null,
            };
            Spawn("Effect/Prefabs/UI:ui_zhanchang_qizixiaoshi", place, VanishSeconds);
        }
    }

    private static void ShowHandStarUp(BattlePlayer player, Transform slot, List<ChessmanCardData> consumed)
    {
        // The first consumed card whose skill is a SkillAssembleMeta decides the effect and
        // replaces the usual one along with its delayed sound. OfType also drops the cards without
        // a skill.
        if (consumed.Select(source => source.Res.SkillRes?.Meta).OfType<SkillAssembleMeta>().FirstOrDefault() is { } wildcard)
        {
            player.BattleArea.Art.ShowEffect(wildcard.AssembleEff, slot);
        }
        else if (BattleConfig.Instance.ChessmanLvlupRes is { } usual)
        {
            Instance.Invoke(() => UISounds.Play(usual.AudioRes), PlayerFeedback.MergeSoundDelay);
            // The player's outfit may bring its own star-up effect; the configured one is the
            // fallback, and its duration is used for both.
            Spawn(AvatarOutfit.StarUpOf(player) ?? usual.Res, slot, usual.EffectTime);
        }
    }

    private void FreshChessmanChangeInfo(BattlePlayer player)
    {
        if (!IsChessmanInfoChange)
        {
            return;
        }

        // Cleared before the work, so that a request raised by one of the calls below survives
        // until the next frame.
        IsChessmanInfoChange = false;
        FreshPieceCount(player);
        UIBattleVexmoorPresenter.Instance.CheckSelectChessmanIsVaid();
        UIBattleHelper.CheckChessmanCanStarUpTip();
        CheckNewAssembleCard(player);
    }

    // By now the new card has its figure.
    private void CheckNewAssembleCard(BattlePlayer player)
    {
        // Taken and cleared before the owner is checked, so a card left over from a player watched
        // earlier is dropped rather than kept for later.
        ChessmanCardData? card = CurAssemblyChessman;
        CurAssemblyChessman = null;
        // This also covers null: without a card the left side is null and differs from the ID.
        if (card?.OwnerId != player.ID)
        {
            return;
        }

        UIChessmanInfoShowPresenter.Instance.GetMountView(card)?.StarView.PlayerStarUpAnim(card.Res.Stars);
        string animation = BattleConfig.Instance.ChessmanAnimCfg.UpgradeAnimName;
        if (card.State == ChessmanCardState.InBattle)
        {
            UIBattleHelper.FindRole(player.BattleCardsData.Find(card))?.PlayAnim(animation, 0);
        }
        else if (UIBattleHelper.FindHandSlot(player.ID, card.PosX) is { } slot && slot.Data == card)
        {
            slot.PlayAnim(animation);
        }
    }

    private void OnRemoveBattleToStore(BattlePlayer player, ChessmanBattleData piece)
    {
        // Without an entity there is no position to show the sale at, and both effects are left
        // out.
        if (piece.Entity.Value?.PerformerCtrl.RootNode.Position is not { } position)
        {
            return;
        }

        AutoDestroyManager.Instance.AddAsync(
            "Effect/Prefabs/UI:UI_zc_huishou_zha", null, position, Vector3.One, Quaternion.Identity, SaleSeconds);
        UIBattleSellArea.Instance.ShowForcedSale(UIBattleEffectRoot.FromScene(position));
    }

    private void OnAreaEquipPick(BattleAreaEquipmentItem item, bool auto)
    {
        // The flag is only ever raised here: a later pick with auto false doesn't clear it.
        UIBattleEquipPanel depot = UIBattleEquipPanel.Instance;
        depot.IsNewEquipTip |= auto;
        // The item's position is relative to the art root. _curPlayer is set here because this
        // handler is subscribed only while a player is watched.
        depot.FlyIn(UIBattleEffectRoot.FromScene(_curPlayer!.BattleArea.Art.ArtRoot.Position + item.Pos.ToVector3Xzy()));
        UISounds.Play("Sound/UI:equipget");
    }
}
