namespace Vexmoor.Client;

/// <summary>
/// The ladder of cups in its groups. Each text "cupInfo_n" is a tier: group, group's picture, tier's picture, tier's name.
/// </summary>
[ResourceConfig("UI/Prefabs/Hall/MainPlayer/UIHallCupInfo", true)]
public sealed class UIHallCupInfo : UIMenu<UIHallCupInfo>
{
    private const int MostTiers = 20;

    public UICupItemRoot UICupItemRoot = null!;

    private ViewList<UICupItemRoot> Groups => field ??= new(UICupItemRoot);

    public static void OpneUI() => ShowPopup();

    protected override void OnVisable()
    {
        IEnumerable<CupItem> groups = Enumerable.Range(0, MostTiers)
            .Select(number => Localization.GetTextSimple($"cupInfo_{number}", out string? line) ? line : "")
            .Where(line => line != "")
            .GroupBy(line => line.Split('|')[0], (name, lines) => new CupItem(name, [.. lines]));
        Groups.Show(groups, static (row, group) => row.InitUI(group));
    }
}
