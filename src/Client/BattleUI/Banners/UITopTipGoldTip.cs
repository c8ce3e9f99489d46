namespace Vexmoor.Client;

/// <summary>The parts of an income under a banner. Coins may fly from each to the purse.</summary>
[NeedsRect]
public sealed class UITopTipGoldTip : Component
{
    /// <summary>From the showing to the landing of the coins.</summary>
    public const float SecondsToPurse = FlightDelay + 0.6f;

    private const float FlightDelay = 1;

    /// <summary>The hidden line: label and amount.</summary>
    public UITextValueElement GoldValueElement = null!;

    private ViewList<UITextValueElement>? _lines;

    /// <summary>Parts that are missing or worth nothing are left out.</summary>
    public void FreshView(GoldViewData?[] goldDatas, bool isPlayAnim)
    {
        List<GoldViewData> parts = [.. goldDatas.OfType<GoldViewData>().Where(part => part.Value != 0)];
        SceneObject.SetActive(parts.Count > 0);
        _lines ??= new ViewList<UITextValueElement>(GoldValueElement);
        _lines.Show(parts, static (line, part) => line.SetValue(LabelOf(part.CurType), $"+{part.Value}"));
        CancelInvoke();
        if (isPlayAnim)
        {
            Invoke(FlyToPurse, FlightDelay);
        }
    }

    private static string LabelOf(GoldType type) => type switch
    {
        GoldType.Base => Localization.GetText("UIBattle_GoldTips_01"),
        GoldType.Interest => Localization.GetText("UIBattle_GoldTips_02"),
        GoldType.Wins => Localization.GetText("UIBattle_GoldTips_03"),
        GoldType.Loses => Localization.GetText("UIBattle_GoldTips_04"),
        GoldType.Win => Localization.GetText("UIBattle_GoldTips_05"),
        GoldType.Kill => Localization.GetText("Common_Kill"),
        GoldType.Total => Localization.GetText("UIBattle_GoldTips_06"),
        _ => "",
    };

    private void FlyToPurse()
    {
        for (int i = 0; i < _lines!.Count && SceneObject.ActiveInHierarchy; i++)
        {
            FXMoveTrail.Create("Effect/Prefabs/UI:UI_zc_jinbi_tuowei", UIBattleEffectRoot.Instance.Transform,
                _lines[i].Transform.Position, UIBattleInfoPanel.Instance.Text_Money.Transform.Position);
        }
    }
}
