namespace Vexmoor.Client;

/// <summary>Shows the current language's own version of a picture in the image on its object.</summary>
public sealed class UITexLocalization : LocalizedComponent
{
    /// <summary>Used where the object has no image; by default the one on the same object.</summary>
    public RawImage? RawImg;

    public bool KeepNativeSize = true;

    public string Key
    {
        get;
        set
        {
            if (field == value)
            {
                return;
            }

            field = value;
            if (IsCreated)
            {
                Refresh();
            }
        }
    } = "";

    public override void Refresh()
    {
        if (GetComponent<Image>() is { } image)
        {
            image.Sprite = Localization.GetSprite(Key);
            if (KeepNativeSize)
            {
                image.SetNativeSize();
            }
        }
        else if ((RawImg ?? GetComponent<RawImage>()) is { } raw)
        {
            raw.Picture = Localization.GetTexture(Key);
            if (KeepNativeSize)
            {
                raw.SetNativeSize();
            }
        }
    }
}
