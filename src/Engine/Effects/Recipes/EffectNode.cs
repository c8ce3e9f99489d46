namespace Vexmoor.Engine;

/// <summary>The places at which parts of an effect can sit.</summary>
public enum EffectNode
{
    /// <summary>The figure's place on the ground.</summary>
    Foot,
    Spine,
    Head,
    AboveHead,
    LeftHand,
    RightHand,
    FirstWeapon,
    SecondWeapon,

    /// <summary>The place of the effect's own object, without a figure.</summary>
    Point,

    /// <summary>The effect's own object as it flies.</summary>
    Shot,

    /// <summary>The ground below the effect's own object.</summary>
    Shadow,

    /// <summary>Where the effect's own object started.</summary>
    Start,
}

/// <summary>A node of the figure that plays the effect, or of its target.</summary>
public readonly record struct EffectPlace(EffectNode Node, bool IsOnTarget = false);

/// <summary>The names and usual heights of the nodes.</summary>
public static class EffectNodes
{
    /// <summary>In the order of <see cref="EffectNode"/>.</summary>
    public static IReadOnlyList<string> Names { get; } =
        ["foot", "e_spine", "e_head", "m_buff", "e_hand_l", "e_hand_r", "e_w_01", "e_w_02", "point", "shot", "shadow", "from"];

    /// <summary>Where the node is taken to be when there is no figure to ask.</summary>
    internal static float UsualHeight(EffectNode node) => node switch
    {
        EffectNode.Foot or >= EffectNode.Point => 0,
        EffectNode.Spine => 0.45f,
        EffectNode.Head => 0.8f,
        EffectNode.AboveHead => 1.2f,
        _ => 0.4f,
    };
}
