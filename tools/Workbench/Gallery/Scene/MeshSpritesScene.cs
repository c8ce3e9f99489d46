/*
 * Shows the mesh components of one template, either at fixed amounts or all driven by one moving
 * share. Running looks its parts up once and then sets them in every frame from the clock.
 */
namespace Vexmoor.Workbench;

/// <summary>The components that build meshes or animate textures.</summary>
public sealed class MeshSpritesScene() : CardsScene("MeshSprites")
{
    public void Still()
    {
        Fill(Find("Own"), health: 0.85f, mana: 0.4f);
        Fill(Find("Foe"), health: 0.3f, mana: 1);
    }

    /// <summary>Every amount runs from empty to full.</summary>
    public void Running()
    {
        // Takes only the sprites that have no children.
        List<FilledSprite> fills = Page.GetComponentsInChildren<FilledSprite>().FindAll(sprite => sprite.Transform.ChildCount == 0);
        List<RoundMesh> reach = Find("Reach").SceneObject.GetComponentsInChildren<RoundMesh>();
        (Transform own, FilledQuad cooldown) = (Find("Own"), Find<FilledQuad>("Cooldown"));
        Repeat(0, () =>
        {
            // Rises from 0 to 1 in two seconds and falls back in two: at 3 s the share is 0.5.
            float share = Mathf.PingPong((float)Time.Now / 2, 1);
            Fill(own, share, 1 - share);
            cooldown.FillAmount = share;
            foreach (FilledSprite fill in fills)
            {
                fill.SetRatio(share);
            }

            foreach (RoundMesh part in reach)
            {
                // Opens from 20 to 64 as the share grows.
                part.Angle = 20 + 44 * share;
            }
        });
    }
}
