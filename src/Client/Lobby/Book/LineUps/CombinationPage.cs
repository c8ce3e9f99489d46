/*
 * Lists the combinations that the line-up page passes as its argument, starting at the top for
 * each new list.
 */
namespace Vexmoor.Client;

/// <summary>The combinations of one line-up.</summary>
public abstract class CombinationPage : UIAttach
{
    public ScrollViewFiller ScrollView = null!;

    public override void InitUI(object? arg)
    {
        // A step back along the trail passes null, which fails this test and so leaves the former
        // list and its scroll position alone.
        if (arg is IReadOnlyList<GenreData> combinations)
        {
            ScrollView.ItemsParams = combinations.ToList();
            ScrollView.SkipToIndex(0);
            ScrollView.RefreshItems();
        }
    }
}

[ResourceConfig("UI/Prefabs/Hall/PicBook/UIPicCombinationInfo")]
public sealed class UIPicCombinationInfo : CombinationPage
{
    public override uint param => AttachTab.PicCombinationInfo;
}

[ResourceConfig("UI/Prefabs/Hall/PicBook/UIPicBattleCombinationInfo")]
public sealed class UIPicBattleCombinationInfo : CombinationPage
{
    public override uint param => AttachTab.PicBattleCombinationInfo;
}
