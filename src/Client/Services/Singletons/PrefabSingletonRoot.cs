namespace Vexmoor.Client;

/// <summary>The parent of the template singletons that were given no other.</summary>
[AutoCreateSingleton]
public sealed class PrefabSingletonRoot : MonoSingleton<PrefabSingletonRoot>
{
    public Transform Root => Transform;

    public override void Initialize() => Name = "PrefabRoot";

    /// <summary>In this order a window goes before the services that it uses while it closes.</summary>
    internal static void DestroyNewestFirst()
    {
        if (!HasInstance)
        {
            return;
        }

        foreach (Transform child in Instance.Root.Children.ToArray().OrderByDescending(child => child.Id))
        {
            child.SceneObject.DestroyNow();
        }
    }
}
