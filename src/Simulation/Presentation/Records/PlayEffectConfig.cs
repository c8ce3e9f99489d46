namespace Vexmoor.Simulation;

/// <summary>A one-shot effect with an optional sound.</summary>
public sealed class PlayEffectConfig
{
    [ResourcePath] public string Res = "";
    public float EffectTime = 2f;

    /// <summary>Whether the effect follows its node instead of staying where the node was.</summary>
    public bool Attach;

    public EffectAttachPos AttachPos;
    public EffectScaleMode Scale;
    [ResourcePath] public string AudioRes = "";

    public bool Valid => !string.IsNullOrEmpty(Res) || !string.IsNullOrEmpty(AudioRes);

    public void Warmup(uint skinId, int count = 1)
    {
        Warmupper.WarmupArtRes(Res, skinId, count);
        Warmupper.WarmupAudio(AudioRes, skinId);
    }
}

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

public enum EffectPosMode
{
    /// <summary>On the ground, where the entity is at that moment.</summary>
    GroundPos,

    /// <summary>At the point of the figure where that is at that moment.</summary>
    BodyPos,

    /// <summary>At the point of the figure, and moves with it.</summary>
    Attach,
}

public enum EffectScaleMode
{
    Default,
    Model,
    Global,
}
