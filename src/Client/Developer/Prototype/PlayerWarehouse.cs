/*
 * Fills the bench with a row of selectable cells, cloned from one template and appended to the
 * caller's list in order of x.
 */
namespace Vexmoor.Client;

/// <summary>Builds the bench of a prototype board.</summary>
public sealed class PlayerWarehouse : Component
{
    private const int Length = BattleParameter.ChessDissLenth;

    public SceneObject m_elementObj = null!;

    public void Install(List<ChessElement> wareHouseElementArr, Action<ChessElement> onSelect)
    {
        for (int x = 0; x < Length; x++)
        {
            ChessElement cell = GameEditorHelp.CreatChessElement(m_elementObj);
            // Whole-number division centres the row: a Length of 8 would give -4 to 3.
            cell.Install(new(ChessElementData.Type.Warehouse, (x, 0)), Transform, new Vector3(x - Length / 2, 0, 0), onSelect);
            GameEditorHelp.SetSelectMat(cell.Transform.GetChild(0).GetComponent<Renderer>()!, "TileBench");
            wareHouseElementArr.Add(cell);
        }
    }
}
