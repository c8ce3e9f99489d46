using System.Globalization;

namespace Vexmoor.Client;

/// <summary>A row of piece icons, from a table's list of entity ids with "|" between them.</summary>
[NeedsRect]
public sealed class PieceRow : Component
{
    /// <summary>What the icons are copied from. With a button it opens the piece's tip, and with a text it names the piece.</summary>
    public UIHeroSimpleIconElementPic Icon = null!;

    public int Most = 10;

    /// <summary>Places that no piece takes stay as empty slots.</summary>
    public bool ShowsEmptySlots;

    private ViewList<UIHeroSimpleIconElementPic>? _icons;

    /// <summary>Entries that name no piece are skipped.</summary>
    public static IEnumerable<ChessmanCardRes> Parse(string list) => list.Split('|')
        .Select(entry => uint.TryParse(entry, NumberStyles.None, CultureInfo.InvariantCulture, out uint id)
            ? ChessmanCardResManager.Instance.GetResByEntityId(id)
            : null)
        .OfType<ChessmanCardRes>();

    /// <summary>Answers the pieces that are shown.</summary>
    public List<ChessmanCardRes> Show(string list)
    {
        List<ChessmanCardRes> pieces = [.. Parse(list).Take(Most)];
        _icons ??= new ViewList<UIHeroSimpleIconElementPic>(CreateIcon);
        _icons.Show(ShowsEmptySlots ? Most : pieces.Count);
        for (int i = 0; i < _icons.Count; i++)
        {
            ChessmanCardRes? piece = pieces.ElementAtOrDefault(i);
            _icons[i].FreshView(piece == null ? null : new ChessmanCardData { Res = piece }, isShowStar: false);
            _icons[i].SceneObject.GetComponentInChildren<Text>()?.Value = piece?.Name ?? "";
        }

        return pieces;
    }

    private UIHeroSimpleIconElementPic CreateIcon()
    {
        UIHeroSimpleIconElementPic icon = Icon.SceneObject.Clone(Transform).GetComponent<UIHeroSimpleIconElementPic>()!;
        icon.GetComponent<Button>()?.OnClick.Add(() => UIPopupChessTips.OpenUI(icon.SceneObject, icon.Data));
        return icon;
    }
}
