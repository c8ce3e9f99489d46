namespace Vexmoor.Simulation;

/// <summary>Something that happened on a board, stamped with the frame of the match at which it takes effect.</summary>
public abstract class BattleAreaEventBase
{
    public int Frame;
    public BattleArea Area;

    public abstract void Recycle();

    /// <summary>Hands the event to the object if it handles this class of event.</summary>
    public abstract void Dispatch(object handler);
}

/// <summary>A pooled event. Whoever raises it sets every field; nobody keeps it after its dispatch.</summary>
public abstract class BattleAreaEvent<T> : BattleAreaEventBase where T : BattleAreaEvent<T>, new()
{
    public static T Alloc() => ObjectPool<T>.DefaultAlloc();

    public override void Recycle() => ObjectPool<T>.DefaultRecycle((T)this);

    public override void Dispatch(object handler) => (handler as IBattleAreaEventHandler<T>)?.HandleBattleAreaEvent((T)this);
}

public interface IBattleAreaEventHandler<in T> where T : BattleAreaEventBase
{
    void HandleBattleAreaEvent(T evt);
}

public sealed class BattleAreaResultEvent : BattleAreaEvent<BattleAreaResultEvent>
{
    public BattleAreaResultParam Param;
}

public sealed class BattleAreaDropEquipmentEvent : BattleAreaEvent<BattleAreaDropEquipmentEvent>
{
    public uint EquipmentId;
    public Vector2d SrcPos;
    public Vector2d Pos;
    public BattleEquipSrcType SrcType;
}
