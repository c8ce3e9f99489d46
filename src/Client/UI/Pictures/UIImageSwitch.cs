namespace Vexmoor.Client;

/// <summary>Shows one of several sprites, and one of several objects, by an index. It begins at 0 with the sprite that it has.</summary>
[NeedsRect]
public sealed class UIImageSwitch : Component
{
    public bool IsSetNativeSize;
    public List<Sprite?> Sprites = [];
    public List<SceneObject?> ImageObjs = [];

    private int _curIndex;

    public RectTransform RectTrans => RectTransform;

    /// <summary>The image on this object, or else the one that its button shows its state on.</summary>
    public Image? TargetImage => field ??= GetComponent<Image>() ?? GetComponent<Button>()?.Target;

    /// <summary>An index without a sprite keeps the sprite; one without an object hides them all.</summary>
    public void SetImage(int index)
    {
        if (index == _curIndex)
        {
            return;
        }

        _curIndex = index;
        if (index >= 0 && index < Sprites.Count && TargetImage is { } image)
        {
            image.Sprite = Sprites[index];
            if (IsSetNativeSize)
            {
                image.SetNativeSize();
            }
        }

        ShowObjects();
    }

    protected override void OnCreate() => ShowObjects();

    private void ShowObjects()
    {
        for (int i = 0; i < ImageObjs.Count; i++)
        {
            ImageObjs[i]?.SetActive(i == _curIndex);
        }
    }
}
