namespace Vexmoor.Simulation;

/// <summary>A clip that applies an amount to the unit of each target and can store what came of it, 0 for those left out.</summary>
public abstract class LifeAmountClip<TMeta> : FunctionClipTick<TMeta>
    where TMeta : LifeAmountMeta, new()
{
    protected virtual FsParamIndex ResultSlot => FsParamIndex.Invalid;

    public sealed override void OnTick()
    {
        Entity source = Param.GetEntity(Meta.Source);
        int count = Count(Meta.Cnt);
        long value = Meta.Value.GetLength(Param);
        for (int i = 0; i < count; i++)
        {
            ComUnit unit = Param.GetEntity(Meta.Target + i)?.Unit;
            long amount = unit == null ? 0 : Meta.Scale(value, source, unit.Entity);
            long result = amount > 0 ? Apply(source, unit, amount) : 0;
            if (ResultSlot != FsParamIndex.Invalid)
            {
                Param.SetLong(ResultSlot + i, result);
            }

            AfterApply(source, result);
        }
    }

    protected abstract long Apply(Entity source, ComUnit unit, long amount);

    protected virtual void AfterApply(Entity source, long result)
    {
    }
}
