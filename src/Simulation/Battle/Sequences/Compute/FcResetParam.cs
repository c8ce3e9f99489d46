/*
 * Resets consecutive slots of one kind on a tick, from StartIdx upwards.
 */
namespace Vexmoor.Simulation;

public sealed class FcResetParamMeta : SlotRunMeta;

/// <summary>Empties a run of slots.</summary>
[ResMeta(typeof(FcResetParamMeta))]
public sealed class FcResetParam : FunctionClipTick<FcResetParamMeta>
{
    public override void OnTick()
    {
        IFsSlots slots = Param.GetSlots(Meta.Type);
        // When GetSlots gives null, the count is 0, so the loop never dereferences it.
        int count = slots == null ? 0 : Count(Meta.Cnt);
        for (int i = 0; i < count; i++)
        {
            slots.Reset((int)Meta.StartIdx + i);
        }
    }
}
