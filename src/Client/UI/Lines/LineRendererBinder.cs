namespace Vexmoor.Client;

/// <summary>
/// Keeps all lines of its object and below straight between two ends, each a node that it follows or a place in the world.
/// </summary>
public sealed class LineRendererBinder : Component, ILateUpdate
{
    private List<LineRenderer>? _lines;
    private End _start;
    private End _end;

    public void SetStart(Transform? node) => Set(ref _start, node, node.IfAlive()?.Position ?? _start.Position);

    public void SetStart(Vector3 position) => Set(ref _start, null, position);

    public void SetEnd(Transform? node) => Set(ref _end, node, node.IfAlive()?.Position ?? _end.Position);

    public void SetEnd(Vector3 position) => Set(ref _end, null, position);

    public void LateUpdate() => Refresh();

    public void Refresh()
    {
        (_start, _end) = (_start.Followed(), _end.Followed());
        foreach (LineRenderer line in _lines ??= SceneObject.GetComponentsInChildren<LineRenderer>(includeInactive: true))
        {
            line.SetPositions(_start.Position, _end.Position);
        }
    }

    private void Set(ref End end, Transform? node, Vector3 position)
    {
        end = new End(node, position);
        Refresh();
    }

    private readonly record struct End(Transform? Node, Vector3 Position)
    {
        /// <summary>A node that is inactive or gone leaves the end where it was.</summary>
        public End Followed() => Node is { SceneObject.ActiveInHierarchy: true } ? this with { Position = Node.Position } : this;
    }
}
