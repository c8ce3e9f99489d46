namespace Vexmoor.Client;

/// <summary>Flips through sprites on a renderer or an image, by itself or by a progress that is set from outside.</summary>
public sealed class SpriteAnim : Component, IUpdate
{
    public Sprite?[] Sprites = [];
    public Image? Image;
    public SpriteRenderer? Renderer;

    /// <summary>The seconds of one pass; with 0 it does not run by itself.</summary>
    public float AnimTime = 0.5f;

    private int _shown = -1;

    /// <summary>From 0 to 1.</summary>
    public float Ratio
    {
        get;
        set
        {
            field = value;
            Refresh();
        }
    }

    public void Update() => Ratio = AnimTime > 0 ? Mathf.Repeat(Ratio + Time.Delta / AnimTime, 1) : Ratio;

    public void Refresh()
    {
        int index = Math.Min(Math.Max(0, (int)(Ratio * Sprites.Length)), Sprites.Length - 1);
        if (index < 0 || index == _shown)
        {
            return;
        }

        _shown = index;
        Renderer?.Sprite = Sprites[index];
        if (Image != null)
        {
            (Image.Sprite, Image.Enabled) = (Sprites[index], Sprites[index] != null);
        }
    }

    protected override void OnCreate()
    {
        _shown = -1;
        Refresh();
    }
}
