namespace Vexmoor.Client;

/// <summary>The client's own classes behind the interfaces that the simulation holds.</summary>
public static class SimulationViews
{
    extension(Entity entity)
    {
        public EntityPerformerCtrl PerformerCtrl => (EntityPerformerCtrl)Unguarded.Of(entity.Performer);
    }

    extension(BattleArea area)
    {
        public BattleAreaArt Art => (BattleAreaArt)Unguarded.Of(area.ArtBase);
    }
}
