/*
 * Fills a tip with a piece's name, tinted by its quality, and switches the children under
 * StarPoint to match its level. Data that is no card leaves the earlier content in place.
 */
namespace Vexmoor.Client;

/// <summary>Names a piece and shows its stars.</summary>
[BubbleTip(BubbleTipType.Chessman)]
[ResourceConfig("UI/Prefabs/Battle/Tips/Element/ChessmanTipElement", true)]
public sealed class ChessmanTipElement : UIBubbleTipElement
{
    public Text Text_Name = null!;
    public Transform StarPoint = null!;

    public ChessmanCardData? Data => ViewData?.Data as ChessmanCardData;

    protected override void OnFresh()
    {
        if (Data?.Res is not { } card)
        {
            return;
        }

        Text_Name.Value = card.Name;
        Text_Name.Color = UIBattleHelper.GetChessmanQualityColor(card.Quality);
        for (int i = 0; i < StarPoint.ChildCount; i++)
        {
            // Level 2 shows children 0 and 1 and hides the rest; level 0 shows all of them.
            StarPoint.GetChild(i).SceneObject.SetActive(card.CardLvl == 0 || i < card.CardLvl);
        }
    }
}
