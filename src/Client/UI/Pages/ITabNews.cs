namespace Vexmoor.Client;

/// <summary>What the red points of the lobby's tabs stand for. The keepers of friends, bag and events know it.</summary>
public interface ITabNews
{
    bool HasNewMutualFollowers { get; }

    bool HasNewFans { get; }

    bool HasNewSellableGoods { get; }

    bool HasNewProps { get; }

    bool HasNoviceRewards { get; }
}
