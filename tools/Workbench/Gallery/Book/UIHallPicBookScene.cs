/*
 * Opens the lobby's book at a tab and taps on from there to a deeper view. Exhibit finds the
 * public methods by reflection and makes each a state of the scene, so adding or renaming one
 * changes the states on offer.
 */
namespace Vexmoor.Workbench;

/// <summary>The book in the lobby, page by page.</summary>
public sealed class UIHallPicBookScene : HallScene
{
    public void Pieces() => Show(AttachTab.PicBookHero);

    public void Filters() =>
        Show(AttachTab.PicBookHero, "UIDropdownRace/Header", "UIDropdownRace/Option(Clone)[4]", "UIDropdownProfessions/Header");

    public void Piece() => Show(AttachTab.PicBookHero, "item_0/UIHeroItem2");

    public void Locked() => Show(AttachTab.PicBookHero, "item_0/UIHeroItem2", "UIHeroBtnLv(Clone)[2]", "UIHeroJob(Clone)[0]");

    public void Equipment() => Show(AttachTab.PicBookEquip);

    public void Recipe() => Show(AttachTab.PicBookEquip, "item_14");

    public void Manual() => Show(AttachTab.PicGameManual);

    public void Guide() => Show(AttachTab.PicOperation);

    public void LineUps() => Show(AttachTab.PicChessLineUp);

    public void Combinations() => Show(AttachTab.PicChessLineUp, "item_0/Left");

    public void Strategy() => Show(AttachTab.PicChessLineUp, "item_0/Left", "Panle/item_0");

    private void Show(uint tab, params string[] taps)
    {
        UIHallPicBook.OpenUI(tab);
        // Lets the book run before the first tap; the taps then go in order, an outer item before
        // what it opens.
        Driver.Pass(0.6);
        Array.ForEach(taps, Driver.Tap);
    }
}
