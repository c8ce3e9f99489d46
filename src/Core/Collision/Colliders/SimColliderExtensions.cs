namespace Vexmoor.Core;

/// <summary>Which camps a collider or a query deals with, seen from its own.</summary>
public enum CampCheckType
{
    /// <summary>The own side.</summary>
    SelfCamp = 1,

    /// <summary>The other side.</summary>
    EnemyCamp = 2,

    All = SelfCamp | EnemyCamp,
}

/// <summary>Camps as bit masks.</summary>
public static class SimColliderExtensions
{
    public static uint GetCampMask(uint camp) => 1u << (int)(camp & 31);

    public static uint GetTargetCampMask(this CampCheckType cct, uint campMask) =>
        ((cct & CampCheckType.SelfCamp) != 0 ? campMask : 0) | ((cct & CampCheckType.EnemyCamp) != 0 ? ~campMask : 0);
}
