/*
 * Keeps a bar in step with one entity's health: FreshView takes the entity and sets the colour,
 * LateUpdate refills the bar in each frame, and CloseView lets the entity go and hides it.
 */
namespace Vexmoor.Client;

/// <summary>The health of one entity as a bar of the screen, in the colour of its side.</summary>
[NeedsRect]
[ResourceConfig("UI/Prefabs/Battle/Common/Prefabs/UIBattleBarElement", true)]
public sealed class UIBattleBarElement : PrefabInstance<UIBattleBarElement>, ILateUpdate
{
    public Image Image_Hp = null!;

    private Entity? _entity;

    public void FreshView(Entity entity)
    {
        _entity = entity;
        CampColorGroup colors = BattleConfig.Instance.CampColor;
        // The side is judged by the board the entity stands on.
        Image_Hp.Color = entity.CampId == entity.BattleArea.CampId ? colors.SelfCamp : colors.EnemyCamp;
        SceneObject.SetActive(true);
    }

    public void CloseView()
    {
        _entity = null;
        SceneObject.SetActive(false);
    }

    public void LateUpdate()
    {
        if (_entity is { Initialized: true, Attr: var values })
        {
            // The cast keeps the fraction, so 300 of 1200 gives 0.25; a maximum of 0 is raised to
            // 1 to avoid dividing by zero.
            Image_Hp.FillAmount = (float)values.GetAttrValue(AttrType.Hp) / Math.Max(1, values.GetAttrValue(AttrType.MaxHp));
        }
    }
}
