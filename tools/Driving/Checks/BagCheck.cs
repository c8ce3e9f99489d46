namespace Vexmoor.Driving;

/// <summary>Compares the game's bag with what the server keeps for the account.</summary>
public static class BagCheck
{
    private const double LongestSeconds = 5;

    /// <summary>Empty when they agree, and while the game cannot know better: off line, or with the server delayed.</summary>
    public static string Difference(LiveGame game)
    {
        if (!LiveGame.IsOnline || !game.Server.IsRunning || game.IsDelayed)
        {
            return "";
        }

        game.CatchUp();
        string[] ours = [.. BagDataMgr.Instance.AllGoods.Select(goods => Entry(goods.ID, goods.InstanceId, goods.Count, goods.ExpireTime))];
        string[] theirs = game.Server.Read(game.Id,
            player => player.Inventory.Items.Select(item => Entry(item.Id, item.InstanceId, item.Count, item.SurviveTime)).ToArray());
        return ours.ToHashSet().SetEquals(theirs)
            ? ""
            : $"Only the game has [{string.Join(", ", ours.Except(theirs))}], only the server [{string.Join(", ", theirs.Except(ours))}].";
    }

    /// <summary>Gives what is on its way a few seconds to arrive.</summary>
    public static void WaitUntilEqual(Driver driver, LiveGame game)
    {
        if (!driver.RunUntil(() => Difference(game) == "", LongestSeconds, framesBetweenLooks: 1))
        {
            throw new DriverException($"The bag differs from the server's. {Difference(game)}");
        }
    }

    private static string Entry(uint id, ulong copy, long count, long end) => $"{id}/{copy} x{count}{(end == 0 ? "" : $" until {end}")}";
}
