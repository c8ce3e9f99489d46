namespace Vexmoor.Client;

/// <summary>Gives the effect on its own object the side colour of the camp.</summary>
public sealed class EffectCampColorizer : CampColorizerImpl
{
    public override void Refresh() => GetComponent<EffectPlayer>()?.Side = CampIdx == CampColorizer.OwnCamp ? EffectSide.Own : EffectSide.Other;
}
