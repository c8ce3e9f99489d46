namespace Vexmoor.Client;

// The effects of the entity's buffs, from the first model on.
public sealed partial class EntityPerformerCtrl
{
    private readonly List<BuffEffect> _buffEffects = new(4);
    private readonly Action<Buff, Entity, bool> _onAddBuff;
    private readonly Action<Buff> _onRemoveBuff;
    private bool _buffInited;

    /// <summary>Lets the loops of the buffs that the entity still wears fade out.</summary>
    public void FadeBuffEffects()
    {
        foreach (BuffEffect effect in _buffEffects)
        {
            effect.EffectObj?.GetComponent<EffectPlayer>()?.Stop();
        }
    }

    private void InitBuff()
    {
        if (_buffInited)
        {
            return;
        }

        _buffInited = true;
        Entity.Buff.BuffAddDelg += _onAddBuff;
        Entity.Buff.BuffRemoveDelg += _onRemoveBuff;
        for (int i = 0; i < Entity.Buff.BuffList.Count; i++)
        {
            OnAddBuff(Entity.Buff.BuffList[i], null, isReadded: false);
        }
    }

    private void UninitBuff()
    {
        if (!_buffInited)
        {
            return;
        }

        _buffInited = false;
        Entity.Buff.BuffAddDelg -= _onAddBuff;
        Entity.Buff.BuffRemoveDelg -= _onRemoveBuff;
        OnRemoveBuff(null);
    }

    private void OnAddBuff(Buff buff, Entity? source, bool isReadded)
    {
        if (isReadded)
        {
            return;
        }

        foreach (BuffEffectRes effect in buff.Res.Effects)
        {
            _buffEffects.Add(BuffEffect.Create(effect, buff));
        }
    }

    /// <summary>Without a buff, the effects of all go.</summary>
    private void OnRemoveBuff(Buff? buff)
    {
        for (int i = _buffEffects.Count - 1; i >= 0; i--)
        {
            BuffEffect effect = _buffEffects[i];
            if (buff != null && effect.Buff != buff)
            {
                continue;
            }

            // Out of the list first: its end may release the model, which the others then hear of.
            _buffEffects.RemoveAt(i);
            Guarded.Call(static effect => effect.Recycle(), effect);
        }
    }
}
