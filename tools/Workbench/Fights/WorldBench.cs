namespace Vexmoor.Workbench;

/// <summary>The board by itself: twenty pieces without skills, too tough to fall, that walk, strike and shoot.</summary>
public sealed class WorldBench : BoardBench
{
    public override string Name => "world";

    public override string Summary => "a frame of twenty pieces that only walk, strike and shoot";

    protected override bool Equipped => false;

    protected override string[] Aims => ["< 60", "-"];

    protected override void AdjustRecords()
    {
        BattleMetas.Instance.IdentityList.ForEach(identity => identity.Effects = []);
        foreach (EntityRes kind in BattleMetas.Instance.EntityList)
        {
            kind.ComMetas = Array.FindAll(kind.ComMetas, component => component.Type != typeof(ComSkill));
            ComBase.GetComMeta<ResMetaUnit>(kind)?.MaxHp *= 100;
        }
    }
}
