namespace Vexmoor.Simulation;

/// <summary>A visual effect that is shown on the owner while a buff lasts.</summary>
public sealed class BuffEffectRes
{
    [ResourcePath] public string Path;
    public EffectAttachPos AttachPos;
    public EffectScaleMode ScaleMode = EffectScaleMode.Model;
    public BuffEffectCtrlRes[] CtrlRes = [];
}

/// <summary>Names one of the presentation's effect controllers and carries its parameters.</summary>
[SerializableMeta(typeof(IBuffEffectCtrl))]
public sealed class BuffEffectCtrlRes : SerializableMeta;

/// <summary>The family of the presentation's buff effect controllers; the simulation never makes one.</summary>
public interface IBuffEffectCtrl;
