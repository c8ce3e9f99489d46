/*
 * Opens and closes a synergy's details, leaving the title and the level lines to the nested
 * element.
 */
namespace Vexmoor.Client;

/// <summary>A synergy's sign, name and levels.</summary>
[NeedsRect]
public sealed class UIGroupBuffTipView : Component
{
    public Image Image_Buff = null!;
    public UIGroupEffectElement GroupEffectElement = null!;

    public void FreshView(IdentityBattleData record)
    {
        Image_Buff.Sprite = UIBattleHelper.GetTotemIcon(record.Res.ResId);
        GroupEffectElement.FreshView(record.Res, record.EffectNum - 1);
        SceneObject.SetActive(true);
    }

    public void CloseView()
    {
        GroupEffectElement.CloseView();
        SceneObject.SetActive(false);
    }
}
