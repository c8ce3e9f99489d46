/*
 * Fills one card of the lobby's piece list from a BookHeroItem, which pairs a piece with the race
 * chosen in the filter. InitUI keeps the item and sets pictures, colours, texts and the three
 * signs from it. A later click goes through OnHeroClick, which hands the kept piece to the
 * UIPicBookHero above the card, so a card that was never filled ignores clicks.
 */
namespace Vexmoor.Client;

/// <summary>A piece of the lobby's list. The race that the list is filtered by, if not 0, is shown first.</summary>
public sealed record BookHeroItem(ChessmanCardRes CardRes, uint CurrentRace)
{
    /// <summary>The piece has been taken out of the game.</summary>
    public bool IsBan => BattleConfig.Instance.CheckContainsByCardId(CardRes.CardResId);
}

/// <summary>A card of the lobby's piece list.</summary>
[NeedsRect]
public sealed class UIHeroItem : Component
{
    private const string NoProfessionSign = "junei_zhiyezhongzu_100";

    public Image Ground = null!;
    public Image Pennant = null!;
    public Image picHore = null!;
    public CanvasGroup Figure = null!;
    public Text textHoreName = null!;
    public Text textRace = null!;
    public Text textProfession = null!;
    public UIHeroJob Race = null!, SecondRace = null!, Profession = null!;

    private BookHeroItem? _item;

    public void InitUI(BookHeroItem item)
    {
        // A list fills its rows again at every scroll.
        if (item == _item)
        {
            // Records compare by value, so a newly built item with an equal piece and the same
            // filter race ends here too.
            return;
        }

        _item = item;
        ChessmanCardRes piece = item.CardRes;
        Ground.Sprite = QualityLook.Card((int)piece.Quality);
        Pennant.Sprite = QualityLook.Pennant((int)piece.Quality);
        picHore.Sprite = UIAtlasManager.Instance.LoadSprite($"icon_hero_{piece.CardResId}");
        Figure.Gray = item.IsBan;
        textHoreName.Value = piece.Name;
        textHoreName.Color = QualityLook.TextColor((int)piece.Quality);

        IdentityRes? race = piece.GetIdentityRaceByRace(item.CurrentRace);
        IdentityRes? secondRace = piece.GetIdentityRace(item.CurrentRace);
        IdentityRes? profession = piece.GetIdentityByProfessions(0);
        Race.InitUI(race);
        SecondRace.InitUI(secondRace);
        if (profession == null && race != null)
        {
            Profession.InitUI(NoProfessionSign);
        }
        else
        {
            Profession.InitUI(profession);
        }

        // With neither, both texts stay blank. A lone race gives "A", two give "A·B", and a
        // missing race beside a profession gives the fallback text of NameOf.
        bool isAlone = race == null && profession == null;
        textRace.Value = isAlone ? "" : secondRace == null ? NameOf(race) : $"{NameOf(race)}·{NameOf(secondRace)}";
        textProfession.Value = isAlone ? "" : NameOf(profession);
    }

    public void OnHeroClick()
    {
        if (_item != null)
        {
            GetComponentInParent<UIPicBookHero>()?.ShowBookHeroInfo(_item.CardRes);
        }
    }

    private static string NameOf(IdentityRes? identity) => identity?.LocalizedName ?? Localization.GetText("PicBookHeroInfo_RaceNo");
}
