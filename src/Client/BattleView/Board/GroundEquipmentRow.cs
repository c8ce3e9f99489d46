namespace Vexmoor.Client;

/// <summary>Keeps one object for each equipment that lies on a board, while the board is shown.</summary>
internal sealed class GroundEquipmentRow(BattleArea area, Transform parent)
{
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
