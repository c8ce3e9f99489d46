namespace Vexmoor.Client;

/// <summary>Lies over the table of a match of pairs: one frame, place and set of names for each two rows.</summary>
[ResourceConfig("UI/Prefabs/Hall/Settlement/UIHallCombatMelee", true)]
public sealed class UIHallCombatMelee : UIAttach
{
    private const int MembersInRow = 2;

    public UICombatMeleeItem UICombatMeleeItem = null!;

    private readonly List<UICombatMeleeItem> _rows = [];

    public override uint param => AttachTab.CombatMelee;

    public static UIHallCombatMelee OpneUI(Transform partant, PvpCombatSettlement pvpCombatSettlement)
    {
        Type type = typeof(UIHallCombatMelee);
        var page = (UIHallCombatMelee)PrefabInstance.Create(
            type, ResourceConfigAttribute.GetResouceKey(type), true, partant, Vector3.Zero, Vector3.One, Quaternion.Identity)!;
        page.RectTransform.Stretch();
        page.InitUI(pvpCombatSettlement);
        return page;
    }

    public override void InitUI(object? arg)
    {
        if (arg is PvpCombatSettlement match)
        {
            _rows.ShowCopies(UICombatMeleeItem, match.ListCampData.Chunk(MembersInRow).Index(),
                (row, pair) => row.Show(pair.Item, pair.Index, match.PlayerUserId));
        }
    }
}

public sealed class UICombatMeleeItem : Component
{
    public Image picFrame = null!;
    public PlaceBadge Place = null!;
    public ResultPlayer First = null!;
    public ResultPlayer Second = null!;

    public void Show(CampData[] pair, int index, string ownerId)
    {
        ETeamCampColor color = GlobalConfig.Instance.GetTeamCampColor(pair[0].Camp);
        picFrame.Sprite = Enum.IsDefined(color) && color > 0 ? UIAtlasManager.Instance.LoadSprite($"frame-camp{(int)color}") : null;
        Place.Show(pair[0]);
        First.Show(pair[0].PlayerStat, ownerId);
        Second.Show(pair.ElementAtOrDefault(1)?.PlayerStat, ownerId);
        GetComponent<RowEntrance>()!.Play(index);
    }
}
