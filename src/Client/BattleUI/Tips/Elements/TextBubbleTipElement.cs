/*
 * Shows a title over a list of paragraphs and sets the width to suit them. Data of another kind
 * counts as an empty title without paragraphs, so nothing of the previous tip remains.
 */
namespace Vexmoor.Client;

/// <summary>A title and its paragraphs.</summary>
public sealed record TextBubbleTipData(string Title, params string[] Infos);

/// <summary>Explains a control in words.</summary>
[BubbleTip(BubbleTipType.Text)]
[ResourceConfig("UI/Prefabs/Battle/Tips/Element/TextBubbleTipElement", true)]
public sealed class TextBubbleTipElement : UIBubbleTipElement
{
    private const float LeastWidth = 350;
    private const float MostWidth = 450;

    public LayoutElement TextContent = null!;
    public Text Text_Title = null!;
    public Text Text_Tip = null!;

    private ViewList<Text>? _lines;

    protected override void OnFresh()
    {
        TextBubbleTipData tip = ViewData!.Data as TextBubbleTipData ?? new TextBubbleTipData("");
        Text_Title.Value = tip.Title;
        Text_Title.SceneObject.SetActive(tip.Title != "");
        // A single paragraph sets the width by its measured text: 400 stays 400, 500 becomes 450
        // and 200 becomes 350. Any other number of paragraphs gets 350.
        TextContent.PreferredWidth = tip.Infos is [var only] ? Math.Clamp(Text_Tip.Measure(only).X, LeastWidth, MostWidth) : LeastWidth;
        _lines ??= new ViewList<Text>(Text_Tip);
        _lines.Show(tip.Infos, static (line, info) => line.Value = info);
    }
}
