/*
 * Places single widgets of the match on a bare canvas, so they can be seen without a running
 * match. Open creates the canvas and keeps its transform in _page, which the helpers Place, Icon
 * and Bubble use as parent. Most tips need something to point at, so a scene first makes an icon
 * and passes that along. The sample piece, card 103 at level 2, serves nearly all of them.
 */
namespace Vexmoor.Workbench;

/// <summary>What the match's screens share with the lobby: icons, bubbles, tips and streak fires.</summary>
public sealed class MatchPartsScene : WindowScene
{
    /// <summary>
    /// Null until Open has run; whatever is placed on the page needs it.
    /// </summary>
    private Transform _page = null!;

    /// <summary>
    /// Builds a new object at each access, so a change made to one result does not show in the
    /// next. Keep it in a local to alter it, as Equipment does.
    /// </summary>
    private static ChessmanCardData Card => new() { Res = ChessmanCardResManager.Instance.GetResByCardId(103, 2)! };

    public void Piece() => UIPopupChessTips.OpenUI(Icon(), Card);

    public void Synergy()
    {
        IdentityRes race = Card.Res.Races[0];
        UIPopupBuffTipView.ShowItem(Icon(), new IdentityBattleData { Res = race, Count = 3, ActiveCount = 3, EffectNum = 1 });
    }

    public void Streak() =>
        UIBattleFlashTips.ShowTips(new UIBattleFlashTips.ShowWinTipsData(13502, 8, 1, Localization.GetText("Battle_Tips_0", "Odda", 8)));

    public void Tips()
    {
        (BubbleTipType, object?)[] tips =
        [
            (BubbleTipType.Skill, Card.Res), (BubbleTipType.Totem, Card.Res.Professions[0]), (BubbleTipType.Chessman, Card),
            (BubbleTipType.CommandMessage, Localization.GetText("Battle_Error_04")), (BubbleTipType.EquipWear, null),
            (BubbleTipType.EquipGuideCompose, Card),
        ];
        foreach ((int place, (BubbleTipType type, object? data)) in tips.Index())
        {
            // Lays the tips out in two rows of three. Place 4 gives x = -560 + 1 * 460 = -100 and
            // y = -220.
            SceneObject target = Icon(new Vector2(-560 + place % 3 * 460, place < 3 ? 180 : -220));
            UIBubbleTips.Instance.OpenBubbleTip(type, new BubbleTipViewData(target, data));
        }
    }

    public void Equipment()
    {
        // Takes the first item made of more than one part, since the scene needs two parts: one
        // already worn and one on offer.
        EquipmentData item = EquipmentResManager.Instance.EquipmentList.First(item => item.SrcEquipemnts.Count > 1);
        // Held in a local because the part added next must still be on the card when the offer is
        // made from it.
        ChessmanCardData wearer = Card;
        wearer.EquipmentList.Add(item.SrcEquipemnts[0].Data);
        EquipGuideData offer =
            UIBattleHelper.CreatEquipGuideData(new EquipSource(item.SrcEquipemnts[1].Data, EquipSource.State.InWarehouse), wearer);
        // The left icon carries the tip of the finished item, the right one the tip of the offer
        // to compose it.
        UIBubbleTips.Instance.OpenBubbleTip(BubbleTipType.Equip,
            new BubbleTipViewData(Icon(new Vector2(-500, 0)), new EquipSource(item, EquipSource.State.None)));
        UIBubbleTips.Instance.OpenBubbleTip(BubbleTipType.EquipCompose, new BubbleTipViewData(Icon(new Vector2(100, 0)), offer));
    }

    public void Cards()
    {
        UICardsInteractiveAnimCtrl row = Place<UICardsInteractiveAnimCtrl>("BattleUI/Shop/UICardsInteractiveAnimCtrl", 0, 180);
        foreach (uint id in (uint[])[101, 201, 301, 401, 501])
        {
            UIBattleHeroCardElement card = UIBattleHelper.CreatHeroCard()!;
            row.AddCurCtrlList(card);
            // Integer division turns the ID into a place, in reverse order: 101 gives 4 and 501
            // gives 0.
            card.FreshView(new ChessmanCardData { Res = ChessmanCardResManager.Instance.GetResByCardId(id, 1)!, PosX = 5 - (int)id / 100 });
        }

        // Called once the row holds all five cards, so that the indices cover every one of them.
        row.FreshIndex();
        Place<UISameCardTipElement>("BattleUI/Shop/UISameCardTipElement", -300, -60).FreshView(2, 2);
        Place<UIChessmanStarUpElement>(UIChessmanStarUpElement.ResKey!, -150, -60).FreshView(Card);
        Place<UITotemElement>(UITotemElement.ResKey!, 40, -60).FreshView(new IdentityBattleData { Res = Card.Res.Races[0], Count = 3 });
        SceneObject figure = UIBattleHelper.GetHeroModelInUI(Card.Res.EntityResId)!;
        // The offset and the scale are both worked out for the same size, 80; change them together
        // or the figure shifts from its place.
        figure.Transform.Place(_page, new Vector3(300, -140, -200) + UIBattleHelper.GetModelOffsetPosInHand(figure, 80),
            UIBattleHelper.GetModelScaleInHand(figure, 80), Quaternion.Identity);
        Application.AdvanceUnseen(1);
    }

    public void Bubbles()
    {
        for (uint look = 0; look < 4; look++)
        {
            // Each look gets its own row, 150 lower than the one before: 240, 90, -60 and -210.
            float y = 240 - 150f * look;
            Bubble(look, -600, y).Init("Three Menhirs in one stall!", 0, UIBubble.ShowState.Left, UIBubble.SizeType.Large, 1, 1);
            // An empty text with an ID shows the bubble's other content; the IDs run from 12001 to
            // 12004 with the look.
            Bubble(look, -260, y).Init("", 12001 + (int)look, UIBubble.ShowState.Left, UIBubble.SizeType.Large, 1, 1);
            Bubble(look, 200, y).Init2("Shall we wait for one more, or begin at once with the dolls?", 0, UIBubble.ShowState.Right,
                UIBubble.SizeType.Smail, 1, 1);
        }
    }

    public void Veil()
    {
        UIBattleAreaSwitch.FadeIn();
        UIBattleAreaSwitch.FadeOut();
        UIPlayerIconElement.Create(_page)!.FreshView(14501);
    }

    protected internal override void Open()
    {
        // The base class opens first, and the page is then added to what it has set up.
        base.Open();
        _page = SceneObject.CreateRect("Page").AddComponent<Canvas>().Transform;
    }

    /// <summary>
    /// Instantiates the template under the page and returns its component. T must sit on the
    /// template's root object, as GetComponent does not search the children.
    /// </summary>
    private T Place<T>(string key, float x, float y)
        where T : Component
    {
        SceneObject made = Assets.Load<Template>(key)!.Instantiate(_page);
        made.RectTransform.AnchoredPosition = new Vector2(x, y);
        return made.GetComponent<T>()!;
    }

    /// <summary>
    /// Makes an icon of the sample piece for a tip to point at. Without a position it goes to (300,
    /// 200).
    /// </summary>
    private SceneObject Icon(Vector2? at = null)
    {
        UIHeroSimpleIconElement icon = UIHeroSimpleIconElement.Create(_page)!;
        icon.FreshView(Card, isShowStar: true);
        icon.RectTransform.AnchoredPosition = at ?? new Vector2(300, 200);
        return icon.SceneObject;
    }

    private UIBubble Bubble(uint look, float x, float y)
    {
        // The four looks 0 to 3 map to the bubble IDs 12501 to 12504.
        UIBubble bubble = UIBubble.CreateFor(12501 + look, _page)!;
        bubble.RectTransform.AnchoredPosition = new Vector2(x, y);
        return bubble;
    }
}
