namespace Vexmoor.Client;

/// <summary>
/// What all screens share: the UI camera, the drag threshold, and the questions whether the pointer is over the UI and what it is.
/// </summary>
[AutoCreateSingleton]
[ResourceConfig("UI/Prefabs/Common/UISystem")]
public sealed class UISystem : PrefabSingleton<UISystem>, ILateUpdate
{
    private const int ThresholdStep = 10;
    private const double LinesOfAStep = 640;

    public Camera UICamera => UIScreen.Camera;

    /// <summary>Pixels that a press may move before it is a drag.</summary>
    public int DragThresh { get; private set; }

    public bool IsPointerOverGameObject => EventSystem.IsPointerOverUI() || EventSystem.IsPointerOverUI(Input.Primary.Id);

    public override void Initialize()
    {
        UICamera.BackgroundColor = Color.Black;
        EventSystem.DragThreshold = DragThresh = ThresholdStep * Math.Max(1, (int)Math.Round(Screen.Height / LinesOfAStep));
    }

    public void LateUpdate()
    {
        if (Input.Primary.WentDown)
        {
            Localization.Instance.IsForTouch = !Input.Primary.IsMouse;
        }

        // Cameras that draw into a texture leave the screen as it was.
        bool isAlone = true;
        for (int i = 0; i < Camera.All.Count; i++)
        {
            isAlone &= Camera.All[i] == UICamera || Camera.All[i].TargetTexture != null;
        }

        UICamera.Clear = isAlone ? ClearMode.Color : ClearMode.DepthOnly;
    }
}
