namespace Vexmoor.Client;

/// <summary>A ready-made shadow picture that takes the light's shadow colour.</summary>
public sealed class CharacterShadow2D : Shadow2D
{
    public SpriteRenderer? ShadowSprite;

    public override void UpdateShadow(Light2D light)
    {
        if (light.IsDirectional)
        {
            ShadowSprite?.Color = light.ShadowColor;
        }
    }
}
