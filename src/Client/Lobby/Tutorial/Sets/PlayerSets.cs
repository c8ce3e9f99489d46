using System.Collections;

namespace Vexmoor.Client.Guide;

public sealed class GuideCardConfig
{
    [Names(GuideConfig.PieceId)]
    public uint EntityResId;

    /// <summary>The place in the shop or on the bench, or the board's column.</summary>
    public int PosX;
    public int PosY;

    /// <summary>Gives way to a piece that would begin a synergy with one on the host's board, if there is one.</summary>
    public bool IsPartner;

    public ChessmanCardRes Res =>
        (IsPartner ? GuideMatch.FindPartner() : null) ?? ChessmanCardResManager.Instance.GetResByEntityId(EntityResId)!;
}

/// <summary>Replaces a player's shop or bench, or adds to the board. The pool is not touched.</summary>
public sealed class ChessmanDataSet : DataSet
{
    public uint PlayerId = 1;
    public ChessmanCardState SetState = ChessmanCardState.InShop;
    public List<GuideCardConfig> Cards = [];

    protected override void Apply()
    {
        BattlePlayer? player = GuideMatch.FindPlayer(PlayerId);
        List<ChessmanCardData> cards = Cards.ConvertAll(card => new ChessmanCardData
        {
            Res = card.Res,
            State = SetState,
            PosX = card.PosX,
            PosY = card.PosY,
        });
        switch (SetState)
        {
            case ChessmanCardState.InShop:
                player?.GuideRefreshShopCards(cards);
                break;
            case ChessmanCardState.OnHand:
                player?.GuideRefreshHandCards(cards);
                break;
            case ChessmanCardState.InBattle:
                player?.GuideRefreshBattleCards(cards);
                break;
        }
    }
}

public sealed class GoldSet : DataSet
{
    public uint PlayerId = 1;
    public Type CurType = Type.Add;
    public int Value;

    public enum Type
    {
        Set,
        Add,
    }

    protected override void Apply()
    {
        if (GuideMatch.FindPlayer(PlayerId) is { } player)
        {
            player.SetGold(CurType == Type.Add ? player.Gold + Value : Value);
        }
    }
}

public sealed class FreshStore : DataSet
{
    protected override bool WaitsAFrame => false;

    protected override void Apply() => GuideMatch.Host.RefreshShopCards(free: true);
}

/// <summary>Sends a command and waits for its result, so it needs a running clock: not under a strong tip.</summary>
public sealed class SetLockShop : IDateSet
{
    public uint PlayerId = 1;
    public bool Lock;

    public IEnumerator Action()
    {
        if (!GuideManager.IsGuide || GuideMatch.FindPlayer(PlayerId) is not { } player || player.ShopLocked == Lock)
        {
            yield return null;
            yield break;
        }

        CommandLockShop command = FrameCommandHelper.CreateLockPlayerCommand<CommandLockShop>();
        command.Lock = Lock;
        command.PlayerControlID = player.ID;
        bool isAnswered = false;
        UIBattleHelper.SendCommand(command, _ => isAnswered = true, repeatable: true);
        yield return Wait.Until(() => isAnswered);
    }
}
