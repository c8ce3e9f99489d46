namespace Vexmoor.Client;

/// <summary>A column of buttons that its caller puts together. A press anywhere else closes it.</summary>
[ResourceConfig("UI/Prefabs/Common/UIPopupButtonMenu")]
public sealed class UIPopupButtonMenu : UIMenu<UIPopupButtonMenu>, ILateUpdate
{
    private const float Margin = 12;

    public RectTransform BtnRoot = null!;
    public ButtonView Btn = null!;

    private readonly List<SceneObject> _buttons = [];
    private Vector2 _place;

    /// <summary>
    /// The menu, empty, at a world position: hanging down in the screen's upper half, else rising. Add its buttons at once.
    /// </summary>
    public static UIPopupButtonMenu Show(Vector3 position)
    {
        ShowPopup();
        UIPopupButtonMenu menu = Instance;
        menu._buttons.ForEach(button => button.DestroyNow());
        menu._buttons.Clear();
        menu.SetPos(position);
        menu.BtnRoot.Pivot = new Vector2(0, menu._place.Y > menu.RectTransform.Rect.Center.Y ? 1 : 0);
        return menu;
    }

    /// <summary>A click closes the menu before <paramref name="callback"/> runs.</summary>
    public void AddButton(string text, Sprite? image, Action? callback)
    {
        ButtonView button = Btn.SceneObject.Clone(BtnRoot).GetComponent<ButtonView>()!;
        _buttons.Add(button.SceneObject);
        button.Label.Value = text;
        button.Icon!.Sprite = image;
        button.Icon.SceneObject.SetActive(image != null);
        button.Button.OnClick.Add(() =>
        {
            Close();
            callback?.Invoke();
        });
        button.SceneObject.SetActive(true);
    }

    /// <summary>Moves the menu to a world position, as far as it stays on the screen.</summary>
    public void SetPos(Vector3 position) => _place = Transform.InverseTransformPoint(position).XY;

    public void LateUpdate()
    {
        Layout.RebuildNow(BtnRoot);
        Rect screen = RectTransform.Rect, column = BtnRoot.Rect;
        var place =
            Vector2.Max(screen.Min - column.Min + new Vector2(Margin), Vector2.Min(_place, screen.Max - column.Max - new Vector2(Margin)));
        BtnRoot.LocalPosition = new Vector3(place, 0);
    }
}
