namespace Vexmoor.Simulation;

/// <summary>The colours of the sides as the local player sees them.</summary>
public sealed class CampColorGroup
{
    /// <summary>The player's own.</summary>
    public Color Self = new(0, 1, 0, 1);

    /// <summary>Of what belongs to nobody.</summary>
    public Color MidCamp = new(1, 1, 1, 1);

    /// <summary>The own side's.</summary>
    public Color SelfCamp = new(0, 0, 1, 1);

    /// <summary>The other side's.</summary>
    public Color EnemyCamp = new(1, 0, 0, 1);

    private static BattlePlayer? Host => BattleContext.Current?.HostPlayer;

    private static uint HostCamp => Host?.CampId ?? 1;

    public Color Get(Entity entity)
    {
        if (entity == null || entity.CampId == 0)
        {
            return MidCamp;
        }

        return Host != null && entity.OwnerPlayer == Host ? Self : Get(entity.CampId);
    }

    public Color Get(uint campId) => campId == 0 ? MidCamp : campId == HostCamp ? SelfCamp : EnemyCamp;

    public Color GetEnemy(uint campId) => campId == HostCamp ? EnemyCamp : SelfCamp;
}
