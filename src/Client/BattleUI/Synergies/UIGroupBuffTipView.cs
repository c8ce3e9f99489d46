namespace Vexmoor.Client;

/// <summary>A synergy's sign, name and levels.</summary>
[NeedsRect]
public sealed class UIGroupBuffTipView : Component
{
    public Text Text_Title = null!;
    public Image Image_Buff = null!;
    public UIGroupEffectElement GroupEffectElement = null!;

    public void FreshView(IdentityBattleData record)
    {
        Image_Buff.Sprite = UIBattleHelper.GetTotemIcon(record.Res.ResId);
        Text_Title.Value = record.Res.LocalizedName;
        GroupEffectElement.FreshView(record.Res, record.EffectNum - 1);
        SceneObject.SetActive(true);
    }

    public void CloseView()
    {
        GroupEffectElement.CloseView();
        SceneObject.SetActive(false);
    }
}
