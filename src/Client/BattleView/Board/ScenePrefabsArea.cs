namespace Vexmoor.Client;

/// <summary>What stands beside the boards for screens and input: the places of the hand and share rows, a mask and two hints.</summary>
[ResourceConfig("Scene/Assets/Common:ScenePrefabsArea", true)]
public sealed class ScenePrefabsArea : PrefabSingleton<ScenePrefabsArea>, ILockAreaMonitor
{
    public Transform HandAreaPoint = null!;

    /// <summary>Follows the watched board.</summary>
    public Transform LockPlayerAreaPoint = null!;
    public Transform HandAreaContent = null!;
    public Transform ShareAreaContent = null!;
    public Animator Anim_SceneMask = null!;
    public SceneObject Fx_NoSelectArea = null!;
    public SceneObject Fx_OverMaxCheess = null!;

    /// <summary>In a team match the first member's places, then the second's.</summary>
    public IReadOnlyList<Transform> HandObjs { get; private set; } = [];

    public IReadOnlyList<Transform> ShareObjs { get; private set; } = [];

    public override void Initialize() => BattleStuff.AddMonitor(this);

    public override void Uninitialize() => BattleStuff.RemoveMonitor(this);

    public void OnLockArea(BattleArea area, BattleArea? lastArea) => LockPlayerAreaPoint.Position = area.Art.AreaOffsetPos;

    public void OnUnlockArea(BattleArea area, BattleArea? targetArea)
    {
    }

    public void ShowOverMaxCheess(bool shown) => Fx_OverMaxCheess.SetActive(shown);

    public void SetNoSelectTipActive(bool shown) => Fx_NoSelectArea.SetActive(shown);

    public void CreateHandArea() => HandObjs = [.. HandAreaContent.Children];

    public void CreateTeamHandArea()
    {
        Transform copy = HandAreaContent.SceneObject.Clone(HandAreaPoint).Transform;
        copy.Position = HandAreaContent.Position + Vector3.UnitX * FixedMath.FixToFloat(BattleConfig.Instance.BattleArtSpace);
        HandObjs = [.. HandAreaContent.Children, .. copy.Children];
    }

    public void CreateShareArea()
    {
        ShareAreaContent.SceneObject.SetActive(true);
        ShareObjs = [.. ShareAreaContent.Children];
    }
}
