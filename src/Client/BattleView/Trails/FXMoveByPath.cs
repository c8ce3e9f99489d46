namespace Vexmoor.Client;

/// <summary>Moves its object from one of some objects to the next, round and round.</summary>
public sealed class FXMoveByPath : Component, IUpdate
{
    public List<Transform> MovePaths = [];

    /// <summary>Units per second.</summary>
    public float MoveSpeed = 1;

    private int _index;

    public void Update()
    {
        if (MovePaths.Count == 0)
        {
            return;
        }

        Vector3 goal = MovePaths[_index % MovePaths.Count].Position;
        Vector3 place = Transform.Position = Vector3.MoveTowards(Transform.Position, goal, Time.Delta * MoveSpeed);
        if (place == goal)
        {
            _index = (_index + 1) % MovePaths.Count;
        }
    }
}
