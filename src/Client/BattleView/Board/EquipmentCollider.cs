/*
 * Moves a dropped item along an arc computed from the battle clock, so its place depends on the
 * time since the drop and not on when the object was bound. Bind sets the item, or null before the
 * object goes back to its pool; LateUpdate and OnClick do nothing without one. Bind also measures
 * the name's ground rectangle and leaves the name hidden until the owner decides to show it.
 */
namespace Vexmoor.Client;

/// <summary>Equipment on the ground: it flies to its place, and a click picks it up.</summary>
public sealed class EquipmentCollider : Component, ILateUpdate
{
    public const float DropTime = 0.8f;
    public const float DropHeight = 0.5f;

    // As the tilted camera sees them, in cells along the ground.
    private const float NamePixel = 0.0143f, NameDistance = 0.78f, NameDepth = 0.46f;

    private readonly InputCallback _inputCallback = new();
    private Text? _name;

    public EquipmentCollider() => _inputCallback.ClickCallBack = OnClick;

    public BattleAreaEquipmentItem? Item { get; private set; }

    /// <summary>The ground that the name hides from the camera.</summary>
    public Rect NameArea { get; private set; }

    public bool IsNameShown
    {
        get => _name is { SceneObject.ActiveSelf: true };
        set => _name?.SceneObject.SetActive(value);
    }

    /// <summary>Where the item is, in the board's space, so many seconds after its drop.</summary>
    public static Vector3 PositionOf(BattleAreaEquipmentItem item, float seconds)
    {
        float share = Mathf.Clamp01(seconds / DropTime);
        // The height is a parabola over the flight: after 0.4 s the share is 0.5 and Y is 4 * 0.5
        // * 0.5 * 0.5 = 0.5, the full DropHeight. The clamp leaves the item lying at Pos from 0.8
        // s on.
        return Vector3.Lerp(item.SrcPos.ToVector3Xzy(), item.Pos.ToVector3Xzy(), share) with { Y = 4 * share * (1 - share) * DropHeight };
    }

    public void Bind(BattleAreaEquipmentItem? item)
    {
        Item = item;
        if (item != null)
        {
            _name ??= GetComponentInChildren<Text>();
            _name?.Value = BattleMetas.Instance.GetRes<EquipmentRes>(item.EquipmentId)?.LocalizedName ?? "";
            float width = (_name?.PreferredWidth ?? 0) * NamePixel;
            Vector3 place = item.Pos.ToVector3Xzy();
            // Centred on the item in X and shifted in Z: an item at X 2, Z 3 with a width of 1
            // gets a rectangle from X 1.5, Z 3.55.
            NameArea = new Rect(place.X - width / 2, place.Z + NameDistance - NameDepth / 2, width, NameDepth);
            IsNameShown = false;
        }

        // Places a reused object at once instead of leaving it at its former spot until the next
        // frame.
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

        CommandPickEquipment command = FrameCommandHelper.CreateLockPlayerCommand<CommandPickEquipment>();
        command.DropEquipmentId = Item.DropId;
        UIBattleHelper.SendCommand(command, onResult: null, repeatable: true);
    }
}
