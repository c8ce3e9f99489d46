namespace Vexmoor.Client;

/// <summary>The ladder of cups in its groups. Each text "cupInfo_n" is a tier: group, group's picture, tier's picture, tier's name.</summary>
[ResourceConfig("UI/Prefabs/Hall/MainPlayer/UIHallCupInfo", true)]
public sealed class UIHallCupInfo : UIMenu<UIHallCupInfo>
{
    private const int MostTiers = 20;

    public UICupItemRoot UICupItemRoot = null!;

    private readonly List<UICupItemRoot> _groups = [];

    public static void OpneUI() => ShowPopup();

    protected override void OnVisable()
    {
        IEnumerable<CupItem> groups = Enumerable.Range(0, MostTiers)
            .Select(number => Localization.GetTextSimple($"cupInfo_{number}", out string? line) ? line : "")
            .Where(line => line != "")
            .GroupBy(line => line.Split('|')[0], (name, lines) => new CupItem(name, [.. lines]));
        _groups.ShowCopies(UICupItemRoot, groups, static (row, group) => row.InitUI(group));
    }
}

public sealed class UICupItemRoot : Component
{
    public UICupItem Group = null!;
    public UICupItem UICupItem = null!;

    private readonly List<UICupItem> _tiers = [];

    public void InitUI(CupItem cupItem)
    {
        Group.Show("icon/", cupItem.listCupInfo[0], pictureField: 1, nameField: 0);
        _tiers.ShowCopies(UICupItem, cupItem.listCupInfo, static (cell, line) => cell.Show("art/", line, pictureField: 2, nameField: 3));
    }
}

public sealed class UICupItem : Component
{
    public Image picCup = null!;
    public Text textCupComment = null!;

    public void Show(string atlas, string line, int pictureField, int nameField)
    {
        string[] fields = line.Split('|');
        picCup.Sprite = pictureField < fields.Length ? UIAtlasManager.Instance.LoadSprite(atlas + fields[pictureField]) : null;
        textCupComment.Value = fields.ElementAtOrDefault(nameField) ?? "";
    }
}
