namespace Vexmoor.Engine;

/// <summary>Over how many seconds one animation of a rig blends into another.</summary>
public sealed class AnimationStateData(SkeletonData data)
{
    private readonly Dictionary<(string From, string To), float> _mixes = [];

    public SkeletonData SkeletonData => data;

    public float DefaultMix { get; set; }

    public void SetMix(string from, string to, float seconds) => _mixes[(from, to)] = seconds;

    public float GetMix(string from, string to) => _mixes.GetValueOrDefault((from, to), DefaultMix);
}
