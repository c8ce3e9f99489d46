namespace Vexmoor.Client;

/// <summary>One list of awards that waits to be shown.</summary>
public sealed class AwardItem
{
    /// <summary>Items that the table does not know are left out.</summary>
    public AwardItem(IEnumerable<AppendAward>? awards)
    {
        foreach (AppendAward entry in awards ?? [])
        {
            if (GoodsData.Create(entry.award.Id, (int)entry.award.Count) is { } goods)
            {
                goods.ExtObj = entry;
                ShowGoods.Add(goods);
            }
        }

        FullShowGoods = ShowGoods.FindAll(GoodsLook.IsStaged);
    }

    /// <summary>Empty for the usual one.</summary>
    public string? Title { get; init; }

    /// <summary>The goods pop up one by one instead of standing in a grid.</summary>
    public bool TagQueue { get; init; }

    /// <summary>Only the stage is shown, and its end closes the popup.</summary>
    public bool TagPreview { get; init; }

    /// <summary>Copies for display, each with its award as <see cref="GoodsData.ExtObj"/>.</summary>
    public List<GoodsData> ShowGoods { get; } = [];

    /// <summary>The skins and boards among them.</summary>
    public List<GoodsData> FullShowGoods { get; }
}
