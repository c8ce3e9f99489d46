/*
 * Lays one UICombatMeleeItem over each two entries of a match's ListCampData. OpneUI creates the
 * page, looks for the table under the parent's own parent, and fills the rows through InitUI;
 * LateUpdate then keeps their heights equal to the table's. Pairs are cut by list order, so
 * partners have to be neighbours in the list.
 */
namespace Vexmoor.Client;

/// <summary>Lies over the table of a match of pairs: one frame, place and set of names for each two rows.</summary>
[ResourceConfig("UI/Prefabs/Hall/Settlement/UIHallCombatMelee", true)]
public sealed class UIHallCombatMelee : UIAttach, ILateUpdate
{
    private const int MembersInRow = 2;

    public UICombatMeleeItem UICombatMeleeItem = null!;

    private ScrollViewFiller? _table;

    public override uint param => AttachTab.CombatMelee;

    private ViewList<UICombatMeleeItem> Rows => field ??= new(UICombatMeleeItem);

    public static UIHallCombatMelee OpneUI(Transform partant, PvpCombatSettlement pvpCombatSettlement)
    {
        Type type = typeof(UIHallCombatMelee);
        var page = (UIHallCombatMelee)PrefabInstance.Create(
            type, ResourceConfigAttribute.GetResouceKey(type), true, partant, Vector3.Zero, Vector3.One, Quaternion.Identity)!;
        page.RectTransform.Stretch();
        // Stays null when no table is found; LateUpdate then leaves the heights alone.
        page._table = partant.Parent?.GetComponentInChildren<ScrollViewFiller>();
        page.InitUI(pvpCombatSettlement);
        return page;
    }

    public override void InitUI(object? arg)
    {
        if (arg is PvpCombatSettlement match)
        {
            // An odd list ends in a chunk of one: 5 entries give 2, 2 and 1.
            Rows.Show(match.ListCampData.Chunk(MembersInRow).Index(),
                (row, pair) => row.Show(pair.Item, pair.Index, match.PlayerUserId));
        }
    }

    /// <summary>The table's rows grow in a tall window.</summary>
    public void LateUpdate()
    {
        for (int i = 0; _table != null && i < Rows.Count; i++)
        {
            RectTransform row = Rows[i].RectTransform;
            // Two rows and the gap between them, without the gap after the second: size 100 and
            // space 10 give 2 * 110 - 10 = 210.
            row.SizeDelta = row.SizeDelta with { Y = MembersInRow * (_table.RowSize + _table.CellSpace) - _table.CellSpace };
        }
    }
}
