namespace Vexmoor.Client;

/// <summary>Says how many copies of a piece with so many stars there are.</summary>
[NeedsRect]
public sealed class UISameCardTipElement : Component
{
    public StarRow StarPoint = null!;
    public Text Text_CardCount = null!;

    public void FreshView(int lv, int count)
    {
        StarPoint.Count = lv;
        Text_CardCount.Value = "x" + count.ToCachedString();
    }
}
