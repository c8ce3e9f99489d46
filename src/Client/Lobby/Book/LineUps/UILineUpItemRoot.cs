/*
 * Fills one scroll row from an array of line-ups that holds at least one; without a second, the
 * right item gets null and hides.
 */
namespace Vexmoor.Client;

/// <summary>A row of the list of line-ups.</summary>
[NeedsRect]
public sealed class UILineUpItemRoot : Component, IScrollViewFillItem
{
    public UILineUpItem Left = null!, Right = null!;

    public void SetFillParam(object? p, int idx)
    {
        if (p is LineUpData[] lineUps)
        {
            Left.InitUI(lineUps[0]);
            Right.InitUI(lineUps.ElementAtOrDefault(1));
        }
    }
}
