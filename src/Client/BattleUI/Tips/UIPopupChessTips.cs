/*
 * Fills a panel with the details of one card and sets it beside the touched object with an arrow
 * pointing back. OpenUI has ShowWith run InitItem, which stores the card, copies its texts and
 * icons through Fill, and picks a side from TipPlacement. The side and the object's place on
 * screen then select one pivot and one arrow, which belong together by index.
 */
namespace Vexmoor.Client;

/// <summary>Describes a piece beside the icon that was touched: name, tags, synergies and skill.</summary>
[ResourceConfig("UI/Prefabs/Common/UIPopupChessTips", true)]
public sealed class UIPopupChessTips : PopupTip<UIPopupChessTips>
{
    /// <summary>
    /// Must equal the length of each row in Pivots, because the same arrow number picks a pivot
    /// there and a child of Arrows.
    /// </summary>
    private const int ArrowsPerSide = 3;

    // Beyond these distances from the screen's middle the panel hangs by a corner.
    private static readonly Vector2 MiddleReach = new(200, 140);

    // By side, then by arrow.
    private static readonly Vector2[][] Pivots =
    [
        [new(0, 0), new(0.5f, 0), new(1, 0)],
        [new(0.07f, 1), new(0.5f, 1), new(0.93f, 1)],
        [new(1, 0.15f), new(1, 0.5f), new(1, 1.02f)],
        [new(0, 0.15f), new(0, 0.5f), new(0, 1)],
    ];

    public RectTransform Panle = null!;

    /// <summary>Three children for each side, in the order of <see cref="eTipsPos"/>.</summary>
    public Transform Arrows = null!;
    public Text textTitle = null!;
    public Text textTitleComment = null!;
    public Text textSkillName = null!;
    public Text textSm = null!;
    public Text textCd = null!;
    public Text textCd2 = null!;
    public Image picSkill = null!;
    public Image picRace = null!;
    public float OffsetDis = 20;

    private ViewList<Image> _identities = null!;

    public ChessmanCardData? Data { get; private set; }

    protected override RectTransform Panel => Panle;

    public static void OpenUI(SceneObject obj, ChessmanCardData? cardData, eTipsPos tp = eTipsPos.Auto) =>
        ShowWith(popup => popup.InitItem(obj, cardData, tp));

    public void InitItem(SceneObject obj, ChessmanCardData? cardData, eTipsPos tp)
    {
        // Without a card nothing is touched, so Data and the texts remain those of the card
        // before.
        if (cardData == null)
        {
            return;
        }

        Data = cardData;
        Fill(cardData.Res);
        (eTipsPos side, Vector2 point) = TipPlacement.Choose(obj.RectTransform, tp);
        int axis = side is eTipsPos.Above or eTipsPos.Below ? 0 : 1;
        float along = obj.Transform.Position[axis];
        // For a panel above its object the axis is x: at -250, beyond -200, arrow 0 is chosen, and
        // pivot (0, 0) lets the panel extend right, towards the middle. At exactly -200 it is
        // still centred.
        int arrow = along < -MiddleReach[axis] ? 0 : along > MiddleReach[axis] ? 2 : 1;
        Vector2 shift = Place(Pivots[(int)side][arrow], point + TipPlacement.Direction(side) * OffsetDis);

        // The arrow of a shifted panel would point at something else.
        int shown = shift == Vector2.Zero ? (int)side * ArrowsPerSide + arrow : -1;
        // Side 2 with arrow 1 shows child 7. The value -1 matches no child and so switches them
        // all off.
        for (int i = 0; i < Arrows.ChildCount; i++)
        {
            Arrows.GetChild(i).SceneObject.SetActive(i == shown);
        }
    }

    protected override void OnInitialize()
    {
        _identities = new ViewList<Image>(picRace);
        // Fill copies finished texts, which do not follow a change of localization data, so the
        // tip closes instead.
        Localization.Instance.DataChgDlg += Close;
    }

    protected override void OnUninitialize() => Localization.Instance.DataChgDlg -= Close;

    private void Fill(ChessmanCardRes card)
    {
        textTitle.Value = card.EntityRes.LocalizedName;
        textTitle.Color = Color.FromRgba(card.ChessmanUnitRes.GetRgbaByQuality());
        textTitleComment.Value = card.ChessmanUnitRes.GetChessmanTag();
        picSkill.Sprite = card.SkillRes is { } skill ? UIBattleHelper.GetSkillIcon(skill.GetSkillIconName()) : null;
        picSkill.SceneObject.SetActive(picSkill.Sprite != null);
        textSkillName.Value = card.SkillRes?.LocalizadName ?? "";
        textSm.Value = card.SkillRes?.LocalizadDesc2 ?? "";
        // Both fields get the same text; isActiveSkills decides which of the two is visible.
        textCd.Value = textCd2.Value = card.localizadSkillCDDes;
        textCd.SceneObject.SetActive(!card.isActiveSkills);
        textCd2.SceneObject.SetActive(card.isActiveSkills);
        List<IdentityRes> identities = [.. card.Races, .. card.Professions];
        _identities.Show(identities, static (icon, identity) => icon.Sprite = UIBattleHelper.GetTotemIcon(identity.ResId));
    }
}
