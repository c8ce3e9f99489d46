namespace Vexmoor.Client;

/// <summary>Marks a piece on which equipment can be joined. The mark of a piece on the board goes when the fight begins.</summary>
[BubbleTip(BubbleTipType.EquipGuideCompose)]
[ResourceConfig("UI/Prefabs/Battle/Tips/Element/EquipGuideTipElement", true)]
public sealed class EquipGuideTipElement : UIBubbleTipElement, IUpdate
{
    public ChessmanCardData? Data => ViewData?.Data as ChessmanCardData;

    public void Update()
    {
        if (Data is { State: ChessmanCardState.InBattle } && BattleStuff.BattleContext is { CurPhase: RoundPhase.Battle })
        {
            UIBubbleTips.Instance.ClearSingleBubbleTip(this);
        }
    }
}
