namespace Vexmoor.Engine;

/// <summary>Finds the nodes of an effect on a figure. Without a figure they stand at their usual heights over one point.</summary>
internal sealed class FigureNodes
{
    private readonly Transform?[] _nodes = new Transform[(int)EffectNode.Point];
    private Transform? _bound;
    private Vector3 _foot;
    private Vector3 _up;

    public Transform? Figure
    {
        get => field.IfAlive();
        private set;
    }

    /// <summary>Looks for the figure at or above an object, unless it has done so for that object before.</summary>
    public void Bind(Transform? near, bool searchBelow, bool anew)
    {
        if (near == _bound && !anew)
        {
            return;
        }

        _bound = near;
        Figure = (near?.GetComponentInParent<ModelRenderer>()
            ?? (searchBelow ? near?.GetComponentInChildren<ModelRenderer>() : null))?.Transform;
        Array.Clear(_nodes);
    }

    /// <summary>Says which node is at a point, for when there is no figure; <paramref name="up"/> is one unit long.</summary>
    public void Stand(Vector3 point, EffectNode node, Vector3 up) => (_foot, _up) = (point - (up * EffectNodes.UsualHeight(node)), up);

    public Vector3 PlaceOf(EffectNode node)
    {
        if (Figure is not { } figure)
        {
            return _foot + (_up * EffectNodes.UsualHeight(node));
        }

        Transform? found = node is EffectNode.Foot or >= EffectNode.Point
            ? null
            : _nodes[(int)node] = _nodes[(int)node].IfAlive() ?? figure.Find(EffectNodes.Names[(int)node]);
        return found?.Position ?? figure.Position + (_up * EffectNodes.UsualHeight(node));
    }
}
