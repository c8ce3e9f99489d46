namespace Vexmoor.Simulation;

/// <summary>One cell of a board and who stands on it.</summary>
public sealed class ComGrid : ComBase
{
    /// <summary>Raised at every write of the occupant.</summary>
    public Callbacks<Action<ComGrid>> OccupyStateChangeCallback;

    private PoolObjectHandle<Entity> _occupant;

    public IntVec2 Pos { get; private set; }

    public int X => Pos.x;

    public int Y => Pos.y;

    public Entity? OccupyEntity
    {
        get => _occupant.Value;
        set
        {
            _occupant = value;
            OccupyStateChangeCallback.Invoke(this);
        }
    }

    protected override void OnInitialize(object resMeta, EntityCreateInfo createInfo)
    {
        OccupyStateChangeCallback.Clear();
        Pos = FixedMathUtility.ToIntVec2(createInfo.Pos);
        _occupant = default;
    }
}
