/*
 * Offers the results that a piece can make with one more item, and sends the chosen one. OnFresh
 * builds a cell for each entry of the offer's ComposeList, and a tap leads to OnComposeEquip,
 * which closes the tip and sends the command.
 */
namespace Vexmoor.Client;

/// <summary>Lets the player choose what a piece makes of one more item. The offer for a piece on the board ends with the fight.</summary>
[BubbleTip(BubbleTipType.EquipCompose)]
[ResourceConfig("UI/Prefabs/Battle/Tips/Element/EquipComposeTipElement", true)]
public sealed class EquipComposeTipElement : UIBubbleTipElement, IUpdate
{
    public RectTransform ComposPoint = null!;

    private ViewList<UIEquipElement>? _choices;

    public EquipGuideData? Data => ViewData?.Data as EquipGuideData;

    public void OnLeaveView() => UIBubbleTips.Instance.CloseBubbleTip(this);

    public void OnComposeEquip(EquipmentData equip)
    {
        // The offer and its source are taken out of Data here, before the tip closes, so the
        // command below does not depend on the view's data.
        if (!UIBattleHelper.MayOperate || Data is not { EquipData: { } source } offer)
        {
            return;
        }

        UISounds.Play("Sound/UI:equipequipment");
        OnLeaveView();
        Composing.Send(offer.Target, source.Data.ResId, equip.ResId, static () => UISounds.Play("Sound/UI:equipcompose"));
    }

    public void Update()
    {
        if (Data is { Target.State: ChessmanCardState.InBattle } && BattleStuff.BattleContext is { CurPhase: RoundPhase.Battle })
        {
            OnLeaveView();
        }
    }

    protected override void OnFresh()
    {
        UIBubbleTips.Instance.SetMaskActive(true);
        _choices ??= new ViewList<UIEquipElement>(() => UIEquipElement.Create(ComposPoint)!);
        _choices.Show(Data?.ComposeList ?? [], (cell, result) =>
        {
            // The list of cells outlives a refresh, so a cell is cleared before it takes a new
            // result and handler.
            cell.ClearView();
            cell.FreshView(new EquipSource(result, EquipSource.State.None));
            cell.RegisterActiveEvent(_ => OnComposeEquip(result));
        });
    }

    protected override void OnClose()
    {
        // The tips may already be gone when this one closes.
        if (UIBubbleTips.HasInstance)
        {
            UIBubbleTips.Instance.SetMaskActive(false);
        }
    }
}
