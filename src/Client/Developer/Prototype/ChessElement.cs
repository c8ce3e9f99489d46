/*
 * Holds a cell's place, its piece and its press handler. The cell and its piece point at each
 * other, and SetChessman and RemoveChessman change both links together with the obstacle mark.
 */
namespace Vexmoor.Client;

/// <summary>A cell of the prototype's field or warehouse.</summary>
public sealed class ChessElement : FindWayNode
{
    public Action<ChessElement>? OnSelectEvent { get; private set; }

    public ChessElementData Data { get; private set; } = new(ChessElementData.Type.None, default);

    public HeroControl? Chessman { get; private set; }

    public void Install(ChessElementData data, Transform parent, Vector3 position, Action<ChessElement> onSelect)
    {
        Data = data;
        (x, y) = data.CurIndex;
        OnSelectEvent = onSelect;
        Transform.SetParent(parent);
        Transform.LocalPosition = position;
    }

    /// <summary>
    /// Does not free the cell on which the piece stood before; that one needs its own
    /// RemoveChessman.
    /// </summary>
    public void SetChessman(HeroControl chessman)
    {
        Chessman = chessman;
        chessman.CurChessElement = this;
        isObstacle = true;
    }

    /// <summary>
    /// Does nothing harmful on an empty cell, which simply stays free.
    /// </summary>
    public void RemoveChessman()
    {
        Chessman?.CurChessElement = null;
        Chessman = null;
        isObstacle = false;
    }

    /// <summary>
    /// The handler is looked up at the press, so registering before Install has set it is fine.
    /// </summary>
    protected override void OnCreate() => InputListenerManager.RegisterInputEvent(
        SceneObject, new InputCallback { PressCallBack = () => OnSelectEvent?.Invoke(this) }, InputListenerManager.PriorityType.SceneObj);

    protected override void OnDestroy() => InputListenerManager.UnInputRegister(SceneObject);
}

/// <summary>
/// Names a cell by kind and index, so that a command can carry it without the cell itself.
/// </summary>
public sealed record ChessElementData(ChessElementData.Type CurType, (int X, int Y) CurIndex)
{
    public enum Type
    {
        None,
        Diss,
        Warehouse,
    }
}
