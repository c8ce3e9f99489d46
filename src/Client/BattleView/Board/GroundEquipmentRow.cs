namespace Vexmoor.Client;

/// <summary>Keeps one object for each equipment that lies on a board, while the board is shown.</summary>
internal sealed class GroundEquipmentRow(BattleArea area, Transform parent)
{
    // What a piece with its health bar hides from the camera, from its foot on.
    private const float PieceWidth = 0.85f, PieceDepth = 1.7f;

    private readonly List<EquipmentCollider> _shown = [];

    public void Show()
    {
        area.DropEquipmentCallback += OnDrop;
        area.PickEquipmentCallback += OnPick;
        Refresh(area.GroundEquipments);
    }

    public void Hide()
    {
        area.DropEquipmentCallback -= OnDrop;
        area.PickEquipmentCallback -= OnPick;
        Refresh([]);
    }

    /// <summary>Shows the names that hide no piece and no other name. In a fight no name has a lasting place.</summary>
    public void UpdateNames()
    {
        for (int i = 0; i < _shown.Count; i++)
        {
            _shown[i].IsNameShown = area.State != BattleAreaState.Fighting && !HidesName(i) && !HidesPiece(_shown[i].NameArea);
        }
    }

    private bool HidesName(int item)
    {
        for (int i = 0; i < item; i++)
        {
            if (_shown[i].IsNameShown && _shown[i].NameArea.Overlaps(_shown[item].NameArea))
            {
                return true;
            }
        }

        return false;
    }

    private bool HidesPiece(Rect name)
    {
        foreach (ComUnit unit in area.UnitList)
        {
            Vector3 foot = unit.Entity.Trans.Pos.ToVector3Xzy();
            if (unit.IsAlive && name.Overlaps(new Rect(foot.X - PieceWidth / 2, foot.Z, PieceWidth, PieceDepth)))
            {
                return true;
            }
        }

        return false;
    }

    private void OnDrop(BattleAreaEquipmentItem item) => Refresh(area.GroundEquipments);

    private void OnPick(BattleAreaEquipmentItem item, bool isAutomatic) => Refresh(area.GroundEquipments);

    private void Refresh(List<BattleAreaEquipmentItem> items)
    {
        foreach (EquipmentCollider gone in _shown.FindAll(shown => !items.Contains(shown.Item!)))
        {
            _shown.Remove(gone);
            gone.Bind(null);
            GameObjectPoolMgr.Recycle(gone.SceneObject);
        }

        foreach (BattleAreaEquipmentItem item in items.FindAll(item => !_shown.Exists(shown => shown.Item == item)))
        {
            if (GameObjectPoolMgr.Alloc(BattleConfig.Instance.GroupEquipmentRes, parent) is not { } dropped)
            {
                return;
            }

            _shown.Add(dropped.GetOrAddComponent<EquipmentCollider>());
            _shown[^1].Bind(item);
        }
    }
}
