namespace Vexmoor.Client;

/// <summary>Knows every <see cref="UINotchAdjust"/>, and the ratio by which the render level changes their offsets.</summary>
[AutoCreateSingleton]
public sealed class UINotchAdjustMgr : Singleton<UINotchAdjustMgr>, IRenderLevelObject
{
    private const float ReferenceHeight = 1080;

    private readonly Dictionary<int, UINotchAdjust> _elements = [];
    private int _nextId;

    /// <summary>The reference height divided by that of the render level.</summary>
    public float Ratio { get; private set; } = 1;

    public void RegisterNotchAdjust(UINotchAdjust element)
    {
        element.NotchId = _nextId++;
        _elements[element.NotchId] = element;
    }

    public void UnRegisterNotchAdjust(UINotchAdjust element) => _elements.Remove(element.NotchId);

    public void RefershNotchAdjust()
    {
        foreach (UINotchAdjust element in _elements.Values)
        {
            element.Refresh();
        }
    }

    public void SetRenderLevel(RenderLevel level) => Ratio = ReferenceHeight / RenderLevelObject_Resolution.HeightOf(level);
}
