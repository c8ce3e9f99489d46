namespace Vexmoor.Client;

/// <summary>The levels of all synergies of one card: its races, then its professions.</summary>
[NeedsRect]
public sealed class UITotemEffectElement : Component
{
    /// <summary>The hidden block of one synergy.</summary>
    public UIGroupEffectElement GroupEffect_Totem = null!;

    private ViewList<UIGroupEffectElement>? _blocks;

    public ChessmanCardData? Data { get; private set; }

    public void FreshView(ChessmanCardData card)
    {
        if (card == Data)
        {
            return;
        }

        Data = card;
        List<IdentityRes> identities = [.. card.Res.Races, .. card.Res.Professions];
        _blocks ??= new ViewList<UIGroupEffectElement>(GroupEffect_Totem);
        _blocks.Show(identities, static (block, identity) => block.FreshView(identity, activeIndex: -1));
    }

    public void CloseView() => Data = null;
}
