namespace Vexmoor.Client;

/// <summary>The places of a figure to which effects and weapons are attached. One that the figure lacks is none.</summary>
public sealed class ActorModelBinder : Component
{
    public const string HudNodePath = "m_buff";
    public const string HeadNodePath = "e_head";
    public const string BodyNodePath = "e_spine";
    public const string HandNode1Path = "e_hand_l";
    public const string HandNode2Path = "e_hand_r";
    public const string WeaponAttachNode1Path = "p_hand_l";
    public const string WeaponAttachNode2Path = "p_hand_r";
    public const string WeaponEftNode1Path = "e_w_01";
    public const string WeaponEftNode2Path = "e_w_02";

    internal const int UsualEffectsOfANode = 8;

    public Animator? Anim;
    public Transform? HudNode;
    public Transform? HeadNode;
    public Transform? BodyNode;
    public Transform? HandNode1;
    public Transform? HandNode2;
    public Transform? WeaponNode1;
    public Transform? WeaponNode2;
    public Transform? WeaponEftNode1;
    public Transform? WeaponEftNode2;

    /// <summary>The node itself or the first of that name below it, depth first.</summary>
    public static Transform? RecursivelyFindNode(Transform node, string name) => node.Name == name ? node : node.FindDescendant(name);

    public void Rebind()
    {
        Anim = GetComponent<Animator>();
        HudNode = Find(HudNodePath);
        HeadNode = Find(HeadNodePath);
        BodyNode = Find(BodyNodePath);
        HandNode1 = Find(HandNode1Path);
        HandNode2 = Find(HandNode2Path);
        WeaponNode1 = Find(WeaponAttachNode1Path);
        WeaponNode2 = Find(WeaponAttachNode2Path);
        WeaponEftNode1 = Find(WeaponEftNode1Path);
        WeaponEftNode2 = Find(WeaponEftNode2Path);
    }

    protected override void OnAuthored() => Rebind();

    // One that code added, or whose model got its nodes later, was not bound by a template.
    protected override void OnCreate()
    {
        if (BodyNode == null)
        {
            Rebind();
        }

        foreach (Transform? node in (ReadOnlySpan<Transform?>)[Transform, HudNode, HeadNode, BodyNode, HandNode1, HandNode2])
        {
            node?.ReserveChildren(node.ChildCount + UsualEffectsOfANode);
        }
    }

    private Transform? Find(string name) => RecursivelyFindNode(Transform, name);
}
