/*
 * Its tick, at start, stop or group trigger, stops the whole sequence.
 */
namespace Vexmoor.Simulation;

/// <summary>Stops its own sequence.</summary>
[ResMeta(typeof(FunctionClipTickMeta))]
public sealed class FcFinish : FunctionClipTick<FunctionClipTickMeta>
{
    public override void OnTick() => Sequnece.Stop();
}
