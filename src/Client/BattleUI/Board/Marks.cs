namespace Vexmoor.Client;

/// <summary>Pooled effects on pieces and slots that are taken away together.</summary>
internal sealed class Marks
{
    public const string Chosen = "Effect/Prefabs/UI:UI_zc_fangzhi";
    public const string OverLimit = "Effect/Prefabs/UI/juneixuetiao:UI_zc_fangzhi_01_stop";

    private readonly List<SceneObject> _marks = [];

    /// <summary>Does nothing without a place.</summary>
    public SceneObject? Add(string? key, Transform? place)
    {
        if (place == null || GameObjectPoolMgr.Alloc(key, place) is not { } mark)
        {
            return null;
        }

        mark.SetLayerRecursively(Layers.Default);
        _marks.Add(mark);
        return mark;
    }

    public void Clear()
    {
        _marks.ForEach(GameObjectPoolMgr.Recycle);
        _marks.Clear();
    }
}
