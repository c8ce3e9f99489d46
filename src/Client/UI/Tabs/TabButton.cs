namespace Vexmoor.Client;

/// <summary>A tab of a <see cref="TabButtonGroup"/>.</summary>
public sealed class TabButton : TabFace
{
    public Image? TabImage;
    public Sprite? ActiveSprite;

    /// <summary>Without it the image is clear while the tab is not chosen.</summary>
    public Sprite? DeactiveSprite;

    /// <summary>Whether the image takes the size of its sprite.</summary>
    public bool TagNative;

    /// <summary>Coloured like the label.</summary>
    public Text?[] Texts = [];

    public GraphicColorItem[] Gcs = [];

    public event Action? StateChgDlg;

    public override void Refresh()
    {
        base.Refresh();
        if (TabImage != null)
        {
            Paint(TabImage);
        }

        foreach (Text? text in Texts)
        {
            Paint(text);
        }

        foreach (GraphicColorItem item in Gcs)
        {
            item.Graphic?.Color = Active ? item.ColActive : item.ColDeactive;
        }
    }

    protected override void OnStateChanged() => Guarded.Call(StateChgDlg);

    private void Paint(Image image)
    {
        if (DeactiveSprite == null)
        {
            image.Color = Color.White.WithAlpha(Active ? 1 : 0);
        }

        image.Sprite = Active ? ActiveSprite : DeactiveSprite ?? image.Sprite;
        if (TagNative)
        {
            image.SetNativeSize();
        }
    }

    /// <summary>A graphic whose colour follows the tab.</summary>
    public sealed class GraphicColorItem
    {
        public Graphic? Graphic;
        public Color ColActive = Color.White;
        public Color ColDeactive = Grey;
    }
}
