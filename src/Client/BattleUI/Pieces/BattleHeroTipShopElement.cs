/*
 * Fills and shows one window for a held shop card, and hides it again. FreshView and CloseView
 * belong together: the first switches off the chessman probabilities of the hero panel, and only
 * the second switches them back on.
 */
namespace Vexmoor.Client;

/// <summary>Describes a card of the shop, with all levels of its synergies, while the card is held.</summary>
[NeedsRect]
[ResourceConfig("UI/Prefabs/Battle/Tips/Element/BattleHeroTipShopElement", true)]
public sealed class BattleHeroTipShopElement : PrefabSingleton<BattleHeroTipShopElement>
{
    public RectTransform Window = null!;
    public PieceHead Head = null!;
    public UITotemEffectElement TotemEffect_Totem = null!;

    /// <summary>None while it is closed.</summary>
    public CardShowView? CardShowData { get; private set; }

    public void FreshView(CardShowView viewData)
    {
        // A view without a card changes nothing: an open window keeps its earlier card.
        if (viewData.CardData is not { } card)
        {
            return;
        }

        CardShowData = viewData;
        Window.SceneObject.SetActive(true);
        UIHeroSelectPanel.Instance?.ShowChessmanProbability(false);
        Head.Show(viewData);
        TotemEffect_Totem.FreshView(card);
        Window.AnchoredPosition = Vector2.Zero;
        // Rebuilt before placement, which then works from the size the new texts give.
        Layout.RebuildNow(Window);
        TipPlacement.KeepOnScreen(Window);
    }

    public void CloseView()
    {
        CardShowData = null;
        UIHeroSelectPanel.Instance?.ShowChessmanProbability(true);
        TotemEffect_Totem.CloseView();
        Window.SceneObject.SetActive(false);
    }
}
