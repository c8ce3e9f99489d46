namespace Vexmoor.Client;

/// <summary>Finds the node of a model for an attach position. There is none for the foot.</summary>
internal static class AttachNodes
{
    /// <summary>In the order of <see cref="EffectAttachPos"/>.</summary>
    private static readonly string?[] Names =
        [null, "e_spine", "m_buff", "e_head", "e_hand_l", "e_hand_r", "p_hand_l", "p_hand_r", "e_w_01", "e_w_02"];

    public static Transform? Of(ActorModelBinder binder, EffectAttachPos pos) => pos switch
    {
        EffectAttachPos.Body => binder.BodyNode,
        EffectAttachPos.Hud => binder.HudNode,
        EffectAttachPos.Head => binder.HeadNode,
        EffectAttachPos.Hand1 => binder.HandNode1,
        EffectAttachPos.Hand2 => binder.HandNode2,
        EffectAttachPos.Weapon1 => binder.WeaponNode1,
        EffectAttachPos.Weapon2 => binder.WeaponNode2,
        EffectAttachPos.WeaponEft1 => binder.WeaponEftNode1,
        EffectAttachPos.WeaponEft2 => binder.WeaponEftNode2,
        _ => null,
    };

    /// <summary>Asks the model's binder, or without one searches by name.</summary>
    public static Transform? Find(Transform? model, EffectAttachPos pos) =>
        model?.GetComponent<ActorModelBinder>() is { } binder ? Of(binder, pos)
        : (uint)pos < Names.Length && Names[(int)pos] is { } name ? model?.FindDescendant(name) : null;
}
