/*
 * Plays the change of season that SeasonMgr holds, in two stages. OnVisable keeps the change,
 * shows the old cup and starts ShowOldSeason, which brings the season's number, a button and the
 * awards. If another season follows, the button is BtnOk2, and ShowNewSeason starts Roll, which
 * turns the cup to the new one and ends with BtnOk. The back key acts for the button that is
 * active, or hurries the roll when neither is.
 */
using System.Collections;

namespace Vexmoor.Client;

/// <summary>A season is over: its best cup and its awards, and then the roll to the cup with which the next one begins.</summary>
[ResourceConfig("UI/Prefabs/Hall/Season/UIHallSeasonEnd", true)]
public sealed class UIHallSeasonEnd : UIMenu<UIHallSeasonEnd>
{
    private const float SlideSeconds = 0.5f;

    public Text textSNumber = null!;
    public Text txtContent = null!;
    public CupRoll UICupShowItem = null!;
    public CupRoll UICupShowName = null!;
    public SceneObject picItem = null!;
    public UIGoodsItem Award = null!;
    public Wallet Wallet = null!;
    public SceneObject BtnOk = null!;
    public SceneObject BtnOk2 = null!;

    /// <summary>
    /// Roll reads the change from here, since ShowNewSeason has called SetSeasonNull by the time it
    /// starts.
    /// </summary>
    private CloneRankSeason? _change;
    private uint _sound;

    private ViewList<UIGoodsItem> Awards => field ??= new(Award);

    public static void OpenUI() => IsVisable = true;

    public void Confirm()
    {
        SeasonMgr.Instance.SetSeasonNull();
        Close();
    }

    /// <summary>
    /// Relies on _change being set: BtnOk2 is turned on by ShowOldSeason, which runs only after
    /// OnVisable has found a change with an old cup.
    /// </summary>
    public void ShowNewSeason()
    {
        SeasonMgr.Instance.SetSeasonNull();
        AudioManager.Instance?.StopSound(_sound);
        StartRoutine(Roll(_change!));
    }

    /// <summary>Ends the roll.</summary>
    public void Hurry()
    {
        UICupShowItem.Hurry();
        UICupShowName.Hurry();
    }

    protected override void OnVisable()
    {
        BackKey.Add(OnBackKey);
        _change = SeasonMgr.Instance.CloneRankSeason;
        _sound = AudioManager.Instance?.PlaySound("Sound/UI/seasonpopup") ?? 0;
        // Without a change, or without an old cup in it, there is nothing to play, so the window
        // just offers the way out.
        if (_change is not { OldCupData: { } cup })
        {
            BtnOk.SetActive(true);
            return;
        }

        UICupShowItem.Show(cup);
        UICupShowName.Show(cup);
        StartRoutine(ShowOldSeason(_change.RankSeasonEval));
    }

    protected override void OnInvisable() => BackKey.Remove(OnBackKey);

    protected override void OnUninitialize()
    {
        // Undoes the bias from ShowOldSeason; otherwise the candy counter would go on showing less
        // than the bag holds.
        BagDataMgr.Instance.CandyShowBias = 0;
        SeasonMgr.Instance.NotifyDataChange();
    }

    private void OnBackKey()
    {
        if (BtnOk.ActiveSelf)
        {
            Confirm();
        }
        else if (BtnOk2.ActiveSelf)
        {
            ShowNewSeason();
        }
        else
        {
            Hurry();
        }
    }

    private IEnumerator ShowOldSeason(CSRspRankSeasonEval evaluation)
    {
        // The candy is in the bag already, and the counter would show it before it arrives.
        List<GoodsData> awards = [.. evaluation.Awards.AsGoods()];
        // AsGoods has added up awards of the same id, so one entry holds their sum: two awards of
        // 50 candy give 100 here and a bias of -100. Without candy both are 0.
        int candy = awards.Find(goods => goods.Type == ITEMTYPE.MONEY)?.Count ?? 0;
        BagDataMgr.Instance.CandyShowBias = -candy;
        Wallet.ShowAtOnce();

        txtContent.Key = "SeasonPlay_11";
        // The number stands for half a second before a button appears. A NewIndex of 0 means that
        // no season follows, so BtnOk ends the window; any other leads on through BtnOk2.
        yield return SlideIn(evaluation.OldIndex);
        (evaluation.NewIndex == 0 ? BtnOk : BtnOk2).SetActive(true);
        picItem.SetActive(awards.Count > 0);
        Awards.Show(awards, static (cell, goods) => cell.InitUI(goods, bDefCB: true));
        if (candy > 0)
        {
            Sprite? icon = UIAtlasManager.Instance.LoadSprite("tongyong_tangguo_01");
            UIPopupAwardFly.ShowCandy(candy, icon, Vector3.Zero, Wallet.Candy.Coin.Transform, ITEMTYPE.MONEY);
        }
    }

    private IEnumerator Roll(CloneRankSeason change)
    {
        // With BtnOk2 off and BtnOk not yet on, the back key reaches Hurry during the roll.
        BtnOk2.SetActive(false);
        picItem.SetActive(false);
        textSNumber.SceneObject.SetActive(false);
        txtContent.Key = "SeasonPlay_25";
        // Picture and name roll side by side: the picture gets a routine of its own, and only the
        // name's roll is waited for before the new number appears.
        StartRoutine(UICupShowItem.RollTo(change.NewCupData));
        yield return UICupShowName.RollTo(change.NewCupData);
        yield return SlideIn(change.RankSeasonEval.NewIndex);
        BtnOk.SetActive(true);
    }

    private IEnumerator SlideIn(uint season)
    {
        textSNumber.SetKey("BattlePassport_Season", season);
        textSNumber.SceneObject.SetActive(true);
        yield return Wait.Seconds(SlideSeconds);
    }
}
