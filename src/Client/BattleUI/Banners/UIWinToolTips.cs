namespace Vexmoor.Client;

/// <summary>The banner of a streak fire, in one style for each length of streak that is announced.</summary>
[NeedsRect]
public sealed class UIWinToolTips : Component
{
    public const string Folder = "UI/Prefabs/Battle/WinToolTips/";

    public RectTransform[] WinTools = [];
    public Text[] TipsTxt = [];
    public Text[] WinNumTxt = [];

    /// <summary>With <paramref name="autoAdjust"/> the banner shrinks to the width of its parent, for previews.</summary>
    public void Init(string txt, int round, int style, bool autoAdjust = false)
    {
        style = Math.Clamp(style, 0, WinTools.Length - 1);
        TipsTxt[style].Value = txt;
        WinNumTxt[style].Value = round.ToCachedString();
        foreach (RectTransform tool in WinTools)
        {
            tool.SceneObject.SetActive(false);
        }

        WinTools[style].SceneObject.SetActive(true);
        Layout.RebuildNow(WinTools[style]);
        float room = autoAdjust && Transform.Parent is RectTransform parent ? parent.Rect.Width : float.MaxValue;
        Transform.LocalScale = new Vector3(MathF.Min(1, room / MathF.Max(1, WinTools[style].Rect.Width)));
    }
}
