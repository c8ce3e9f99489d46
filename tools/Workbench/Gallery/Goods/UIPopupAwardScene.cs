/*
 * Opens the award pop-up in its different shapes: a short list, a long list, a single skin, a
 * board preview and a queued award.
 */
namespace Vexmoor.Workbench;

public sealed class UIPopupAwardScene : WindowScene
{
    private float _settleSeconds = 2.5f;

    protected internal override float SettleSeconds => _settleSeconds;

    /// <summary>
    /// Takes the last goods of each type. A type for which Create returns null yields null here,
    /// and OfType drops it.
    /// </summary>
    public static IEnumerable<GoodsData> OneOfEachType() =>
        Enum.GetValues<ITEMTYPE>().Select(type => GoodsData.Create(type, onlyOne: false)?[^1]).OfType<GoodsData>();

    public void Few() => UIPopupAward.Show([Award(1000, 800), Award(3401, 3), Award(15005)]);

    public void Many()
    {
        UIPopupAward.Show(OneOfEachType().Where(goods => !goods.IsStaged()).Select(goods => Award(goods.ID)));
        UIPopupAward.Instance.Grid.Hurry();
    }

    public void Skin() => UIPopupAward.Show(Award(10002));

    public void Board() => UIPopupAward.GoodsPreview(GoodsData.GetGoodsData(10502)!);

    public void Queued()
    {
        // SettleSeconds reads this field, so the shorter wait counts only once this method has
        // run.
        _settleSeconds = 0.6f;
        UIPopupAward.Show([Award(3504), Award(1000, 50)], bQueue: true);
    }

    private static AppendAward Award(uint id, uint count = 1) => new(new Award { Id = id, Count = count }, 0);
}
