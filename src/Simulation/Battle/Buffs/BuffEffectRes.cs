namespace Vexmoor.Simulation;

/// <summary>A visual effect that is shown on the owner while a buff lasts.</summary>
public sealed class BuffEffectRes
{
    /// <summary>The effect's key, such as Effect/state-stun.</summary>
    [ResourcePath] public string Path;

    /// <summary>Where on the figure.</summary>
    public EffectAttachPos AttachPos;

    /// <summary>With what its size changes.</summary>
    public EffectScaleMode ScaleMode = EffectScaleMode.Model;

    /// <summary>What else is done to the figure while the buff lasts, such as a tint.</summary>
    public BuffEffectCtrlRes[] CtrlRes = [];
}

/// <summary>Names one of the presentation's effect controllers and carries its parameters.</summary>
[SerializableMeta(typeof(IBuffEffectCtrl))]
public sealed class BuffEffectCtrlRes : SerializableMeta;

/// <summary>The family of the presentation's buff effect controllers; the simulation never makes one.</summary>
public interface IBuffEffectCtrl;
