/*
 * Creates the 64 cells of a board's field, stores them in the caller's array and passes each the
 * handler for its selection.
 */
namespace Vexmoor.Client;

/// <summary>Builds the chequered field of a prototype board.</summary>
public sealed class ChessDiss : Component
{
    private const int Side = BattleParameter.ChessDissLenth;

    public SceneObject m_elementObj = null!;
    public Material[] m_colorMatArr = [];

    public void Install(ChessElement[,] chessElementArr, Action<ChessElement> onSelect)
    {
        for (int x = 0; x < Side; x++)
        {
            for (int y = 0; y < Side; y++)
            {
                ChessElement cell = chessElementArr[x, y] = GameEditorHelp.CreatChessElement(m_elementObj);
                // Subtracting half the side puts indexes 0 to 7 at -4 to 3 around the parent.
                cell.Install(new(ChessElementData.Type.Diss, (x, y)), Transform, new Vector3(x - Side / 2, 0, y - Side / 2), onSelect);
                // Rows 0 to 3 keep their direction; rows 4 to 7 are turned to face them.
                cell.Transform.LocalEulerAngles = new Vector3(0, y < Side - BattleParameter.ChessDissDivisionLimit ? 0 : 180, 0);
                // The sum is even and odd in turn along rows and columns, so two materials give
                // the pattern.
                cell.Transform.GetChild(0).GetComponent<Renderer>()!.SharedMaterial = m_colorMatArr[(x + y) % 2];
            }
        }
    }
}
