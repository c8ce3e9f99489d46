namespace Vexmoor.Client;

public enum GuideTipType
{
    Top,
    Bottom,
}

public sealed record GuideTipData(GuideTipType TipType, SceneObject Target, string Content);

/// <summary>A few words above or below an object.</summary>
[NeedsRect]
public sealed class GuideBubbleTip : Component
{
    public Text Text_TipContent = null!;

    public GuideTipData? Data { get; private set; }

    public void FreshView(GuideTipData data)
    {
        SceneObject.SetActive(true);
        Data = data;
        Text_TipContent.Value = data.Content;
        RectTransform.Pivot = new Vector2(0.5f, data.TipType == GuideTipType.Top ? 0 : 1);
        Transform.Position = data.Target.Transform.Position;
    }

    public void CloseView() => SceneObject.SetActive(false);
}

/// <summary>Marks an object of a lesson as something that tips point at.</summary>
public sealed class UIGuideTargetElement : Component;
