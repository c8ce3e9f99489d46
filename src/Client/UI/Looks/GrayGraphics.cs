namespace Vexmoor.Client;

/// <summary>Shows graphics without colour, from the start unless the template says otherwise. They lose materials of their own.</summary>
public sealed class GrayGraphics : Component
{
    public bool mIsGray = true;

    /// <summary>Whether it covers the active objects below its own too.</summary>
    public bool mIsChild;

    /// <summary>Further graphics, from anywhere.</summary>
    public List<Graphic?> WillGrayGraphics = [];

    private Material? _grayMaterial;

    public static void SetGraphicGray(Graphic graphic, bool bIsGray) => graphic.Material?.SetKeyword(UIShaders.GrayKeyword, bIsGray);

    public void SetGray(bool bIsGray)
    {
        if (mIsGray == bIsGray)
        {
            return;
        }

        mIsGray = bIsGray;
        FreshGray();
    }

    /// <summary>For graphics that have come or become active since.</summary>
    public void FreshGray()
    {
        foreach (Graphic graphic in Covered(includeInactive: false))
        {
            graphic.Material = mIsGray ? _grayMaterial ??= new Material(UIShaders.DefaultName) : null;
            SetGraphicGray(graphic, mIsGray);
        }
    }

    protected override void OnCreate() => FreshGray();

    protected override void OnDestroy()
    {
        foreach (Graphic graphic in Covered(includeInactive: true))
        {
            graphic.Material = null;
        }

        WillGrayGraphics.Clear();
        _grayMaterial?.DestroyNow();
    }

    private List<Graphic> Covered(bool includeInactive)
    {
        List<Graphic> graphics = [.. WillGrayGraphics.OfType<Graphic>()];
        if (mIsChild)
        {
            SceneObject.GetComponentsInChildren(graphics, includeInactive);
        }
        else
        {
            SceneObject.GetComponents(graphics);
        }

        return graphics;
    }
}
