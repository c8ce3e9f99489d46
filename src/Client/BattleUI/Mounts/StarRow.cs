namespace Vexmoor.Client;

/// <summary>One, two or three stars in their metal.</summary>
[NeedsRect]
public sealed class StarRow : Component
{
    public Image Picture = null!;
    public Sprite[] Sprites = [];

    /// <summary>0 hides the object.</summary>
    [Runtime]
    public int Count
    {
        get;
        set
        {
            field = Math.Min(value, Sprites.Length);
            SceneObject.SetActive(field > 0);
            Picture.Sprite = field > 0 ? Sprites[field - 1] : Picture.Sprite;
        }
    }

    /// <summary>Lets the stars spring up, for a second or third one.</summary>
    public void PlayerStarUpAnim(int starCount)
    {
        if (starCount > 1)
        {
            Picture.SceneObject.GetOrAddComponent<Motion>().Play = "redPoint";
        }
    }
}
