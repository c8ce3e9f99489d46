namespace Vexmoor.Client;

/// <summary>One shown effect of one buff: an object on the owner's model, and the controllers that its record lists.</summary>
public sealed class BuffEffect
{
    public BuffEffectRes Res { get; private set; } = null!;

    public Buff Buff { get; private set; } = null!;

    public SceneObject? EffectObj { get; private set; }

    public List<BuffEffectCtrl> CtrlList { get; } = new(2);

    /// <summary>Kept, because a buff that has ended no longer knows its owner.</summary>
    internal EntityPerformerCtrl View { get; private set; } = null!;

    public static BuffEffect Create(BuffEffectRes res, Buff buff)
    {
        BuffEffect effect = ObjectPool<BuffEffect>.DefaultAlloc();
        effect.Res = res;
        effect.Buff = buff;
        effect.View = buff.Owner!.PerformerCtrl;
        var spot = EffectSpot.On(effect.View, res.AttachPos, res.ScaleMode, effect.View.ScaleNode);
        effect.EffectObj = (spot with { Other = buff.MainSource }).Create(res.Path, buff.SkinId);
        foreach (BuffEffectCtrlRes record in res.CtrlRes)
        {
            if (BuffEffectCtrl.Create(effect, record) is { } controller)
            {
                effect.CtrlList.Add(controller);
            }
        }

        return effect;
    }

    public void InitModel()
    {
        EffectObj?.Transform.SetParent(View.GetAttachNode(Res.AttachPos, View.ScaleNode));
        foreach (BuffEffectCtrl controller in CtrlList)
        {
            controller.InitModel();
        }
    }

    public void UninitModel()
    {
        for (int i = CtrlList.Count - 1; i >= 0; i--)
        {
            CtrlList[i].UninitModel();
        }

        EffectObj?.Transform.SetParent(View.ScaleNode);
    }

    public void Recycle()
    {
        // Off the model first: the end of a controller may send the model back to its pool.
        EffectObj?.Transform.SetParent(View.ScaleNode, keepWorld: true);
        for (int i = CtrlList.Count - 1; i >= 0; i--)
        {
            BuffEffectCtrl.Destroy(CtrlList[i]);
        }

        CtrlList.Clear();
        BattleEffect.Release(EffectObj);
        Res = null!;
        Buff = null!;
        View = null!;
        EffectObj = null;
        ObjectPool<BuffEffect>.DefaultRecycle(this);
    }
}
