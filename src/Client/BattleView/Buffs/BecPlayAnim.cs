namespace Vexmoor.Client;

public sealed class BecPlayAnimMeta
{
    /// <summary>The animation.</summary>
    public string AnimName = "";

    /// <summary>Of several animations the one with the highest priority is seen.</summary>
    public int Priority;
}

/// <summary>Lets the owner play an animation while the buff lasts.</summary>
[ResMeta(typeof(BecPlayAnimMeta))]
public sealed class BecPlayAnim : BuffEffectCtrl<BecPlayAnim, BecPlayAnimMeta>
{
    protected override void OnInitModel() => View.PlayAnim(Meta.AnimName, Meta.Priority, 0, 0);

    protected override void OnUninitModel() => View.StopAnim(Meta.AnimName);
}
