namespace Vexmoor.Client;

/// <summary>Pooled effects on pieces and slots that are taken away together.</summary>
internal sealed class Marks
{
    public const string Chosen = "Effect/Prefabs/UI:UI_zc_fangzhi";
    public const string OverLimit = "Effect/Prefabs/UI/juneixuetiao:UI_zc_fangzhi_01_stop";

    // A piece that leaves gives its marks back itself, and another user may have them by now.
    private readonly List<(SceneObject Mark, long Allocation)> _marks = [];

    /// <summary>Does nothing without a place.</summary>
    public void Add(string? key, Transform? place)
    {
        if (place == null || GameObjectPoolMgr.Alloc(key, place) is not { } mark)
        {
            return;
        }

        mark.SetLayerRecursively(Layers.Default);
        _marks.Add((mark, GameObjectPool.AllocationOf(mark)));
    }

    public void Clear()
    {
        foreach ((SceneObject mark, long allocation) in _marks)
        {
            if (GameObjectPool.AllocationOf(mark) == allocation)
            {
                GameObjectPoolMgr.Recycle(mark);
            }
        }

        _marks.Clear();
    }
}
