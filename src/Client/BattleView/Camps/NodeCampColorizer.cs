/*
 * Switches three lists of scene objects so that the list of the present camp ends up active.
 */
namespace Vexmoor.Client;

/// <summary>Shows the objects of one camp and hides those of the others.</summary>
public sealed class NodeCampColorizer : CampColorizerImpl
{
    public SceneObject?[] NodeSelf = [];
    public SceneObject?[] NodeEnemy = [];
    public SceneObject?[] NodeMid = [];

    public override void Refresh()
    {
        for (int camp = CampColorizer.OwnCamp; camp <= CampColorizer.NoCamp; camp++)
        {
            if (camp != CampIdx)
            {
                SetActive(camp, false);
            }
        }

        // Showing comes after hiding, so an object listed for two camps stays visible: at camp 1,
        // one in both NodeSelf and NodeEnemy goes off, then on.
        SetActive(CampIdx, true);
    }

    private void SetActive(int camp, bool active)
    {
        foreach (SceneObject? node in camp switch { CampColorizer.OwnCamp => NodeSelf, CampColorizer.OtherCamp => NodeEnemy, _ => NodeMid })
        {
            node.IfAlive()?.SetActive(active);
        }
    }
}
