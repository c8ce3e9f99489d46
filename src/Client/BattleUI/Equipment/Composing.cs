using static Vexmoor.Simulation.CommandEquipmentOperation;

namespace Vexmoor.Client;

/// <summary>What the equipment screens ask of the recipes, and the commands that they send.</summary>
internal static class Composing
{
    private const string WearEffect = "Effect/Prefabs/UI:ui_zhuangbeiguang";
    private const float WearSeconds = 3;

    private static EquipmentResManager Recipes => EquipmentResManager.Instance;

    /// <summary>The ends of the chains that a piece's equipment and one more item open.</summary>
    public static List<EquipmentData> With(ChessmanCardData card, EquipmentData item)
    {
        List<EquipmentData> results = [];
        Recipes.GetCanComposeEquipmentsList(card.EquipmentList, item, results, includeMidCompose: false);
        return results;
    }

    public static List<EquipmentData> InDepot(BattlePlayer player)
    {
        List<EquipmentData> results = [];
        Recipes.GetCanComposeEquipmentsList(player.EquipmentList, results, includeMidCompose: true);
        return results;
    }

    /// <summary>All that the depot can make, alone or with what one piece wears.</summary>
    public static List<EquipmentData> Anywhere(BattlePlayer player)
    {
        List<EquipmentData> results = InDepot(player);
        foreach (ChessmanCardData card in UIBattleHelper.GetOwnCards(player))
        {
            Recipes.GetCanComposeEquipmentsList(card.EquipmentList, player.EquipmentList, results);
        }

        return results;
    }

    /// <summary>The pieces that wear a part of the item, and for which the depot has the rest.</summary>
    public static List<ChessmanCardData> Wearers(BattlePlayer player, EquipmentData item) => UIBattleHelper.GetOwnCards(player)
        .FindAll(card => Recipes.CheckCanComposeEquipment(card.EquipmentList, player.EquipmentList, item));

    /// <summary>The item's parts, each as often as it is needed.</summary>
    public static List<EquipmentData> PartsOf(EquipmentData item) =>
        [.. item.SrcEquipemnts.SelectMany(part => Enumerable.Repeat(part.Data, part.Count))];

    /// <summary>Takes the source from the depot and makes the result, on the piece or without one in the depot. 0 is no item.</summary>
    public static void Send(ChessmanCardData? piece, uint sourceId, uint resultId, Action onSuccess, Action? onAnswer = null)
    {
        OperationType type = piece?.State switch
        {
            ChessmanCardState.InBattle => OperationType.DepotToBattle,
            ChessmanCardState.OnHand => OperationType.DepotToHand,
            _ => OperationType.Depot,
        };
        CommandEquipmentOperation command = Command(type, sourceId);
        command.DestEquipId = resultId;
        command.PosX = piece?.PosX ?? 0;
        command.PosY = piece?.PosY ?? 0;
        Send(command, () =>
        {
            if (piece != null && UIBattleHelper.FindPlace(piece) is { } place)
            {
                AutoDestroyManager.Instance.Add(GameObjectPoolMgr.Alloc(WearEffect, place), WearSeconds);
            }

            onSuccess();
        }, onAnswer);
    }

    public static void Give(EquipmentData item, Action onSuccess) =>
        Send(Command(OperationType.DepotGiveTeamPlayer, item.ResId), onSuccess);

    private static CommandEquipmentOperation Command(OperationType type, uint sourceId)
    {
        CommandEquipmentOperation command = FrameCommandHelper.CreateLockPlayerCommand<CommandEquipmentOperation>();
        command.OptType = type;
        command.SrcEquipId = sourceId;
        return command;
    }

    private static void Send(CommandEquipmentOperation command, Action onSuccess, Action? onAnswer = null) =>
        UIBattleHelper.SendCommand(command, result =>
        {
            onAnswer?.Invoke();
            if (result == CommandExecResult.Success && UIBattleEquipPanel.HasInstance)
            {
                onSuccess();
            }
            else if (result != CommandExecResult.Success && !UIBattleHelper.IsTold(result))
            {
                UIBattleHelper.ShowErrorPopTips("Battle_Error_Equip");
            }
        }, repeatable: true);
}
