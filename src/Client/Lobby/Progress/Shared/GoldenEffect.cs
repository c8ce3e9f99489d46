namespace Vexmoor.Client;

/// <summary>Lets the effect in the view on its object play in the colour of the best quality.</summary>
public sealed class GoldenEffect : Component
{
    private const int BestQuality = 4;

    protected override void OnCreate()
    {
        ModelView view = GetComponent<ModelView>()!;
        view.Staged += Gild;
        Gild(view.Shown);
    }

    private static void Gild(SceneObject? effect) => effect?.GetComponent<EffectPlayer>()?.Quality = BestQuality;
}
