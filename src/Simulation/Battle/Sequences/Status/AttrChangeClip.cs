/*
 * Holds one shared value on an attribute of several entities: Attach applies it, Detach undoes it,
 * and OnUpdate swaps it when GetValue returns another.
 */
namespace Vexmoor.Simulation;

public abstract class AttrChangeMeta : EntityListMeta
{
    /// <summary>The attribute.</summary>
    public AttrType AttrType;

    /// <summary>Which term of it is changed.</summary>
    public AttrParam ChangeParam;
}

/// <summary>A clip that holds a change on an attribute of a run of entities.</summary>
public abstract class AttrChangeClip<TMeta> : EntityListClip<TMeta>
    where TMeta : AttrChangeMeta, new()
{
    /// <summary>
    /// The amount the subjects carry now; an undo passes this one, not a fresh reading, so that it
    /// matches what was applied.
    /// </summary>
    private long _applied;

    protected sealed override FsParamIndex FirstSlot => Meta.OwnerIndex;

    protected sealed override FsIntParam SlotCount => Meta.Cnt;

    protected abstract long GetValue(int timeMs);

    protected sealed override void OnStart()
    {
        // Set before the base start, since Attach reads it.
        _applied = GetValue(0);
        base.OnStart();
    }

    protected override void OnUpdate(int timeMs)
    {
        long value = GetValue(timeMs);
        // An equal value skips the loop; a step from 10 to 15 undoes 10, then applies 15.
        for (int i = 0; value != _applied && i < Subjects.Count; i++)
        {
            if (Subjects[i] is { } entity)
            {
                Change(entity, _applied, undo: true);
                Change(entity, value, undo: false);
            }
        }

        _applied = value;
    }

    protected sealed override void Attach(Entity entity, int index) => Change(entity, _applied, undo: false);

    protected sealed override void Detach(Entity entity, int index) => Change(entity, _applied, undo: true);

    private void Change(Entity entity, long value, bool undo) => entity.Attr.ChangeAttr(Meta.AttrType, Meta.ChangeParam, value, null, undo);
}
