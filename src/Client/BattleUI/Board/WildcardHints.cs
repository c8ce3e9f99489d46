namespace Vexmoor.Client;

/// <summary>
/// While a wildcard is dragged, marks only the pieces that would gain a star by it and could not without it. On others it would be wasted.
/// </summary>
internal sealed class WildcardHints
{
    private readonly Marks _marks = new();
    private readonly List<HeroCardElement> _slots = [];

    public void Show(ChessmanCardData wildcard, bool includeBoard)
    {
        Clear();
        if (wildcard is not { Res.SkillRes.Meta: SkillAssembleMeta skill, Tag: ChessmanCardTag.None })
        {
            return;
        }

        BattlePlayer player = BattleStuff.LockPlayer!;
        HashSet<ChessmanCardRes> anyway = [], helped = [];
        player.FindCanAssemblyChessmans(anyway, includeShop: false, includeBoard);
        player.FindCanAssemblyChessmansByUseCard(helped, wildcard.Res, includeBoard);
        helped.ExceptWith(anyway);
        foreach (ChessmanCardData card in UIBattleHelper.GetOwnCards(player))
        {
            if (UIBattleHelper.FindHandSlot(card) is { } slot)
            {
                slot.IsCanStarUpBySkillEffect = true;
                _slots.Add(slot);
            }

            if (helped.Contains(card.Res) && (card.State != ChessmanCardState.InBattle || includeBoard))
            {
                _marks.Add(skill.CanAssembleEff.Res, UIBattleHelper.FindPlace(card));
            }
        }
    }

    public void Clear()
    {
        _marks.Clear();
        _slots.ForEach(static slot => slot.IfAlive()?.IsCanStarUpBySkillEffect = false);
        _slots.Clear();
    }
}
