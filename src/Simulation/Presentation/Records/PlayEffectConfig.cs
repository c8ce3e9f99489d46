namespace Vexmoor.Simulation;

/// <summary>A one-shot effect with an optional sound.</summary>
public sealed class PlayEffectConfig
{
    /// <summary>The effect's key, such as Effect/state-stun.</summary>
    [ResourcePath] public string Res = "";

    /// <summary>How many seconds it stays.</summary>
    public float EffectTime = 2f;

    /// <summary>Whether the effect follows its node instead of staying where the node was.</summary>
    public bool Attach;

    /// <summary>Where on the figure.</summary>
    public EffectAttachPos AttachPos;

    /// <summary>With what its size changes.</summary>
    public EffectScaleMode Scale;

    /// <summary>The sound's key, such as Sound/UI:click. Either may be left out.</summary>
    [ResourcePath] public string AudioRes = "";

    public bool Valid => !string.IsNullOrEmpty(Res) || !string.IsNullOrEmpty(AudioRes);

    public void Warmup(uint skinId, int count = 1)
    {
        Warmupper.WarmupArtRes(Res, skinId, count);
        Warmupper.WarmupAudio(AudioRes, skinId);
    }
}

/// <summary>Points of a figure.</summary>
public enum EffectAttachPos
{
    Foot,
    Body,
    Hud,
    Head,
    Hand1,
    Hand2,
    Weapon1,
    Weapon2,
    WeaponEft1,
    WeaponEft2,
}

/// <summary>Whether an effect moves with its figure.</summary>
public enum EffectPosMode
{
    /// <summary>On the ground, where the entity is at that moment.</summary>
    GroundPos,

    /// <summary>At the point of the figure where that is at that moment.</summary>
    BodyPos,

    /// <summary>At the point of the figure, and moves with it.</summary>
    Attach,
}

/// <summary>With what the size of an effect changes.</summary>
public enum EffectScaleMode
{
    /// <summary>With the size of the figure.</summary>
    Default,

    /// <summary>With its growth and its stars, but not with how large its kind is.</summary>
    Model,

    /// <summary>With nothing.</summary>
    Global,
}
