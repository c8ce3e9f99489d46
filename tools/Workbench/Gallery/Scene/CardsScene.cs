namespace Vexmoor.Workbench;

/// <summary>A gallery scene that shows one template of "Gallery/Scene".</summary>
public abstract class CardsScene(string template) : GalleryScene
{
    protected SceneObject Page { get; private set; } = null!;

    protected internal override void Open()
    {
        Page = Assets.Load<Template>("Gallery/Scene/" + template)!.Instantiate();
        foreach (SkeletonRenderer skeleton in Page.GetComponentsInChildren<SkeletonRenderer>())
        {
            Array.ForEach(skeleton.skeletonDataAsset!.atlasAssets, atlas => LoadAtOnce(atlas!));
        }
    }

    protected Transform Find(string name) => Page.Transform.FindDescendant(name)!;

    protected T Find<T>(string name)
        where T : class => Find(name).GetComponentInChildren<T>()!;

    /// <summary>Calls at once, and again and again while the scene is open; with 0 seconds in every frame.</summary>
    protected void Repeat(float seconds, Action call) => Page.Transform.InvokeRepeating(call, delay: 0, seconds);

    protected static void Fill(Transform headUpBar, float health, float mana)
    {
        headUpBar.FindDescendant("Health")!.GetComponent<Mesh3DSprite>()!.SetValue(health, isHorizontal: true);
        headUpBar.FindDescendant("Mana")!.GetComponent<Mesh3DSprite>()!.SetValue(mana, isHorizontal: true);
    }

    // A picture of the scene may be taken before a worker has read the pages.
    protected static void LoadAtOnce(AtlasAsset atlas)
    {
        atlas.LoadTexRes();
        foreach ((Material material, MaterialRes description) in atlas.GeneratedMaterials.Zip(atlas.materials))
        {
            material.MainTexture ??= Assets.Load<Texture2D>(description.TexRes);
        }
    }
}
