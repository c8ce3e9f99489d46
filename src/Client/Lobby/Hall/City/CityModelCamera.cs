namespace Vexmoor.Client;

/// <summary>The camera behind the lobby's screens. At rest it stands at the origin and looks along +z.</summary>
[AutoCreateSingleton]
[ResourceConfig("UI/Prefabs/Common/CityModelCamera")]
public sealed class CityModelCamera : PrefabSingleton<CityModelCamera>, ILateUpdate
{
    private const float UsualFieldOfView = 30;
    private const float BoardFieldOfView = 52;
    private const float WidestFieldOfView = 100;

    public Camera Cam = null!;

    private float _fieldOfView = UsualFieldOfView;

    /// <summary>Showing it also ends <see cref="IsrHighBloom"/>.</summary>
    public static bool IsVisable
    {
        get => HasInstance && Instance.SceneObject.ActiveSelf;
        set
        {
            Instance.SceneObject.SetActive(value);
            if (value)
            {
                IsrHighBloom = false;
            }
        }
    }

    /// <summary>Bloom also at the render levels that go without it. It stays off where the processor has to draw.</summary>
    public static bool IsrHighBloom
    {
        get => HasInstance && Instance.Cam.AlwaysBlooms;
        set
        {
            if (RenderLevelManager.Instance.CurLevel <= RenderLevel.High)
            {
                Instance.Cam.AlwaysBlooms = value;
            }
        }
    }

    public static void SetPicCamera() => Instance.Place(new Vector3(0, 1, -0.35f), 14, UsualFieldOfView);

    public static void SetScenePreviewCamera() => Instance.Place(new Vector3(0, 11, -8.31f), 58, BoardFieldOfView);

    public static void ResetCamera() => Instance.Place(Vector3.Zero, 0, UsualFieldOfView);

    public void LateUpdate()
    {
        // A window taller than the design sees more above and below, as the screens over it do.
        float taller = UIScreen.Size.Y / UIScreen.DesignSize.Y;
        float angle = 2 * MathF.Atan(MathF.Tan(float.DegreesToRadians(_fieldOfView / 2)) * taller);
        Cam.FieldOfView = MathF.Min(float.RadiansToDegrees(angle), WidestFieldOfView);
        Cam.RenderScale = RenderLevelManager.Instance.RenderScale;
    }

    private void Place(Vector3 position, float pitch, float fieldOfView)
    {
        Transform.Position = position;
        Transform.EulerAngles = new Vector3(pitch, 0, 0);
        _fieldOfView = fieldOfView;
    }
}
