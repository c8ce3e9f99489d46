using Vexmoor.Client.Guide;

namespace Vexmoor.Client;

/// <summary>While its object is active, keeps one highlight over a target, and hides it when there is none.</summary>
public abstract class GuideHighlight : Component, ILateUpdate
{
    public SceneObject Obj_HightLight = null!;
    public Vector3 OffsetPos;

    public void LateUpdate()
    {
        Transform? target = FindTarget();
        Obj_HightLight.SetActive(target != null);
        if (target != null)
        {
            Obj_HightLight.Transform.Position = BaseFollow.PlaceOf(target) + OffsetPos;
        }
    }

    protected abstract Transform? FindTarget();
}

public sealed class GuideFollowEquipItemHelper : GuideHighlight
{
    protected override Transform? FindTarget() =>
        UIBattleEquipPanel.Instance is { IsOpen: true, IsDragEquip: false } ? GuideMatch.FirstEquip?.Transform : null;
}

public sealed class GuideFollowGroupEquipHelper : GuideHighlight
{
    private readonly FollowGroundEquip _ground = new();

    protected override Transform? FindTarget() => _ground.FindTarget();
}

public sealed class GuideFollowHostPlayerHelper : GuideHighlight
{
    protected override Transform? FindTarget() => FollowUIElement.HostRow?.Transform;
}

/// <summary>Stays on the last place that held a card while the bench is empty.</summary>
public sealed class GuideFollowHandCardHelper : GuideHighlight
{
    private Transform? _target;

    protected override Transform? FindTarget() => UIBattleVexmoorPresenter.Instance is { CanOperationChessman: true }
        ? _target = GuideMatch.HandSlots.Find(static slot => slot.Data != null)?.Transform ?? _target
        : null;

    protected override void OnDisable() => _target = null;
}
