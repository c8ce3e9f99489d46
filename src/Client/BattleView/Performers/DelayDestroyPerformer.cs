/*
 * Hands the model to a timed removal when its entity goes, and hides chosen nodes for that time.
 * Returning true makes the controller leave the model in the scene instead of recycling it.
 */
namespace Vexmoor.Client;

/// <summary>A model that lingers after its entity.</summary>
public class DelayDestroyPerformer : EntityPerformer
{
    /// <summary>Seconds; with 0 it goes with its entity.</summary>
    public float ExtAliveTime;

    public SceneObject?[] ExtAliveHideNodes = [];

    public override bool OnDetachEntity()
    {
        if (ExtAliveTime <= 0)
        {
            return false;
        }

        AutoDestroyManager.Instance.Add(SceneObject, ExtAliveTime);
        ShowHideNodes(false);
        return true;
    }

    /// <summary>
    /// A model can come back from the pool with these nodes still hidden.
    /// </summary>
    protected override void OnInitialize() => ShowHideNodes(true);

    private void ShowHideNodes(bool shown)
    {
        foreach (SceneObject? node in ExtAliveHideNodes)
        {
            node?.SetActive(shown);
        }
    }
}
