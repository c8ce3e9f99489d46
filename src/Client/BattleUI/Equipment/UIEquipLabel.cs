namespace Vexmoor.Client;

/// <summary>One row of the depot. Its parameter is the row's equipment; places that are left show as free.</summary>
[NeedsRect]
public sealed class UIEquipLabel : Component, IScrollViewFillItem
{
    public List<UIEquipElement> EquipViews = [];

    public void SetFillParam(object? param, int index)
    {
        if (param is not EquipSource[] row)
        {
            return;
        }

        for (int i = 0; i < EquipViews.Count; i++)
        {
            EquipViews[i].FreshView(row.ElementAtOrDefault(i));
        }
    }

    protected override void OnAuthored() => EquipViews = SceneObject.GetComponentsInChildren<UIEquipElement>(includeInactive: true);
}
