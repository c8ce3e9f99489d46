namespace Vexmoor.Client;

/// <summary>Something that flies from the board to a place on the screen, and then goes back to its pool.</summary>
public class FXMoveTrail : Component, IUpdate
{
    private const float StartDelay = 0.1f;

    /// <summary>Seconds from the start of the flight to the end of the trail.</summary>
    public float Duartion = 5;

    /// <summary>The start and the end, for the template's animation to fly between.</summary>
    public Transform?[] MovePoins = new Transform?[2];

    /// <summary>The moving part; it is shown when the flight starts.</summary>
    public Animator? Anim;

    private Action? _overCallback;
    private float? _flightSeconds;

    public static void Create(string path, Transform? parent, Vector3 start, Vector3 end, Action? callback = null)
    {
        SceneObject? made = GameObjectPoolMgr.Alloc(path, parent);
        if (made?.GetComponent<FXMoveTrail>() is { } trail)
        {
            trail.Install(start, end, callback);
        }
        else
        {
            GameObjectPoolMgr.Recycle(made);
        }
    }

    public static void Create<T>(Transform? parent, Vector3 start, Vector3 end, Action? callback = null)
        where T : FXMoveTrail => Create(ResourceConfigAttribute.GetResouceKey<T>()!, parent, start, end, callback);

    /// <summary>Starts the trail anew. The callback is called once, when it has ended.</summary>
    public void Install(Vector3 start, Vector3 end, Action? callback)
    {
        Fresh(start, end);
        _overCallback = callback;
    }

    public void Update()
    {
        _flightSeconds += Time.Delta;
        if (_flightSeconds >= 0)
        {
            Anim?.SceneObject.SetActive(true);
        }

        if (!(_flightSeconds > Duartion))
        {
            return;
        }

        Action? callback = _overCallback;
        _flightSeconds = null;
        _overCallback = null;
        GameObjectPoolMgr.Recycle(SceneObject);
        callback?.Invoke();
    }

    protected override void OnDisable()
    {
        _flightSeconds = null;
        _overCallback = null;
    }

    protected void Fresh(Vector3 start, Vector3 end)
    {
        Anim?.SceneObject.SetActive(false);
        SceneObject.SetActive(true);
        FreshPos(start, end);
        Anim?.Transform.Position = start;

        // Over the screen from which it comes, but under the windows that stand over that.
        if (Canvas.RootOf(Transform) is { } screen)
        {
            SceneObject.SetRenderDepth(screen.SortingLayerName, screen.SortingOrder + 1);
        }

        _flightSeconds = -StartDelay;
    }

    protected void FreshPos(Vector3 start, Vector3 end)
    {
        if (MovePoins.Length < 2)
        {
            return;
        }

        MovePoins[0]?.Position = start;
        MovePoins[1]?.Position = end;
    }
}

/// <summary>A piece of equipment on its way into the bag.</summary>
[ResourceConfig("Effect/Prefabs/UI:ui_equipTrail", true)]
public sealed class FXEquipMoveInWavehouse : FXMoveTrail;

/// <summary>A sold piece on its way back to the shop.</summary>
[ResourceConfig("Effect/Prefabs/UI:ui_sellTrail", true)]
public sealed class FXRemoveBattleToStore : FXMoveTrail;
