namespace Vexmoor.Simulation;

public sealed class FcParamDisorderMeta : SlotRunMeta;

/// <summary>Shuffles a run of slots. Each draw is over the whole run: uneven, but alike on all clients.</summary>
[ResMeta(typeof(FcParamDisorderMeta))]
public sealed class FcParamDisorder : FunctionClipTick<FcParamDisorderMeta>
{
    public override void OnTick()
    {
        IFsSlots slots = Param.GetSlots(Meta.Type);
        int count = slots == null ? 0 : Count(Meta.Cnt);
        for (int i = 0; i < count; i++)
        {
            int other = Area.Random.NextInt(count);
            if (other != i)
            {
                slots.Swap((int)Meta.StartIdx + i, (int)Meta.StartIdx + other);
            }
        }
    }
}
