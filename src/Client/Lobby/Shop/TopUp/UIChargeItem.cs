/*
 * Shows one donut pack with its price and bonus, and starts its payment on a tap. The tap pays for
 * the pack that InitUI stored, and does nothing before that.
 */
namespace Vexmoor.Client;

/// <summary>A pack of donuts with its price in real money.</summary>
public sealed class UIChargeItem : UILink
{
    public Image picBack = null!;
    public Text textValue = null!;
    public Text textCost = null!;
    public Text textExtraComment = null!;
    public Text textExtraDiamond = null!;
    public SceneObject picExtraDiamond = null!;

    private ChargeData? _pack;

    public void InitUI(ChargeData charge)
    {
        _pack = charge;
        textCost.Value = ShopMgr.Instance.GetChannelInfoByChargeData(charge);
        textValue.Value = Utility.GetChargeDes(Localization.GetCfgText(charge.Desc));
        picBack.Sprite = UIAtlasManager.Instance.LoadSprite(charge.Icon);

        // Both amounts must be positive: without extra donuts there is no bonus to show, and
        // Diamond is the divisor below.
        bool hasBonus = charge is { ExtraDiamond: > 0, Diamond: > 0 };
        picExtraDiamond.SetActive(hasBonus);
        textExtraComment.SceneObject.SetActive(hasBonus);
        if (hasBonus)
        {
            textExtraComment.SetKey("HallCandy_ExtraComment", charge.ExtraDiamond);
            // The total as a percentage of the base amount: 100 donuts with 20 extra give 120.
            textExtraDiamond.SetKey("Shop_Value", $"{100f * (charge.Diamond + charge.ExtraDiamond) / charge.Diamond:0}");
        }
    }

    public void OnBtnCost()
    {
        if (_pack != null)
        {
            ShopPayment.StartPay(_pack);
        }
    }
}
