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
        List<BuiltMesh> meshes = Page.GetComponentsInChildren<BuiltMesh>();
        Repeat(0, () =>
        {
            float share = Mathf.PingPong((float)Time.Now / 2, 1);
            Fill(Find("Own"), share, 1 - share);
            foreach (BuiltMesh mesh in meshes)
            {
                (mesh as FilledSprite)?.SetRatio(mesh.Transform.ChildCount == 0 ? share : 1);
                (mesh as FilledQuad)?.FillAmount = share;
                (mesh as RoundMesh)?.Angle = mesh.Transform.Parent!.Name == "Reach" ? 20 + 60 * share : ((RoundMesh)mesh).Angle;
            }
        });
    }
}
