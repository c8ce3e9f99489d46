namespace Vexmoor.Client;

/// <summary>Equipment on the ground: it flies to its place, and a click picks it up.</summary>
public sealed class EquipmentCollider : Component, ILateUpdate
{
    public const float DropTime = 0.8f;
    public const float DropHeight = 0.5f;

    private readonly InputCallback _inputCallback = new();

    public EquipmentCollider() => _inputCallback.ClickCallBack = OnClick;

    public BattleAreaEquipmentItem? Item { get; private set; }

    /// <summary>Where the item is, in the board's space, so many seconds after its drop.</summary>
    public static Vector3 PositionOf(BattleAreaEquipmentItem item, float seconds)
    {
        float share = Mathf.Clamp01(seconds / DropTime);
        return Vector3.Lerp(item.SrcPos.ToVector3Xzy(), item.Pos.ToVector3Xzy(), share) with { Y = 4 * share * (1 - share) * DropHeight };
    }

    public void Bind(BattleAreaEquipmentItem? item)
    {
        Item = item;
        if (item != null)
        {
            GetComponentInChildren<Text>()?.Value = BattleMetas.Instance.GetRes<EquipmentRes>(item.EquipmentId)?.LocalizedName ?? "";
        }

        LateUpdate();
    }

    public void LateUpdate()
    {
        if (Item != null && BattleStuff.FrameSynchr is { } clock)
        {
            Transform.LocalPosition = PositionOf(Item, clock.SmoothTime - Item.DropTimeMs / 1000f);
        }
    }

    protected override void OnEnable() =>
        InputListenerManager.RegisterInputEvent(SceneObject, _inputCallback, InputListenerManager.PriorityType.SceneTop);

    protected override void OnDisable() => InputListenerManager.UnInputRegister(SceneObject);

    private void OnClick()
    {
        if (Item == null || BattleStuff.LockPlayer is not { IsCanPresenter: true } || BattleState.Screens is { IsZoomedIn: true })
        {
            return;
        }

        var command = FrameCommandHelper.CreateLockPlayerCommand<CommandPickEquipment>();
        command.DropEquipmentId = Item.DropId;
        FrameCommandHelper.Send(command);
    }
}
