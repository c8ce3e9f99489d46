/*
 * Spreads one chunk of BookHeroItem over the row's cards, then plays the row's entrance if it has
 * one.
 */
namespace Vexmoor.Client;

/// <summary>A row of cards in the lobby's piece list.</summary>
[NeedsRect]
public sealed class UIHeroItemRoot : Component, IScrollViewFillItem
{
    public UIHeroItem[] Cards = [];

    public void SetFillParam(object? p, int idx)
    {
        if (p is not BookHeroItem[] items)
        {
            return;
        }

        for (int i = 0; i < Cards.Length; i++)
        {
            // With four cards and two items, the cards at index 2 and 3 are hidden.
            Cards[i].SceneObject.SetActive(i < items.Length);
            if (i < items.Length)
            {
                Cards[i].InitUI(items[i]);
            }
        }

        GetComponent<RowEntrance>()?.Play(idx);
    }
}
