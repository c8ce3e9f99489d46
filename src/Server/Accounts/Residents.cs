namespace Vexmoor.Server;

/// <summary>
/// Computer players with accounts of their own, so that the ranking is never empty. They have no secret and cannot log in.
/// </summary>
internal sealed class Residents(World world, Tables tables, Calendar calendar)
{
    private const double BestRating = 2600;
    private const double WorstRating = 110;
    private const double DailySwing = 35;

    [Hears(Order = HearsAttribute.First)]
    private void Live(WorldDayBegan today)
    {
        BotInfo bots = tables.Get<BotInfo>();
        foreach ((int index, string name) in bots.Residents.Index())
        {
            Player resident = world.Open($"{Player.ResidentPrefix}{index + 1}");
            if (resident.Account.Name == "")
            {
                MoveIn(resident, name, index, bots);
            }

            // The field thins out towards the top, and everybody drifts up and down at a pace of their own.
            double standing = Math.Pow(1 - index / (double)bots.Residents.Count, 2);
            double drift = DailySwing * (1 + Math.Sin(index * 2.4 + today.Day * (0.2 + index % 7 * 0.05)));
            resident.Account.Rating = (uint)(WorstRating + (BestRating - WorstRating) * standing + drift);
            resident.Account.Level = (uint)Math.Min(tables.Common.LevelMax, 4 + 24 * standing + index % 3);
        }
    }

    private void MoveIn(Player resident, string name, int index, BotInfo bots)
    {
        resident.TryRename(name + NameRules.BotMark);
        resident.Account.RegisterTime = calendar.Seconds;
        resident.Looks.Dress(tables,
        [
            bots.Portraits[index % bots.Portraits.Count],
            bots.Skins[index % bots.Skins.Count],
            bots.Scenes[index % bots.Scenes.Count],
            .. tables.Get<NewAccountInfo>().Worn,
        ]);
    }
}
