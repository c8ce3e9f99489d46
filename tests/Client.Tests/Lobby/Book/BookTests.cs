/*
 * Opens the picture book from the hall and checks its tabs, filters, item tree and the page of a
 * single piece, and that nothing stays on stage after leaving. Open goes straight to a tab and
 * waits until it has come in. Book and PiecePage look up the current instance at each use, since
 * the screens come and go. The last test walks through the entries in two languages, and Check
 * lets frames run after each before it asserts that no fault came up.
 */
namespace Vexmoor.Client.Tests;

public sealed class BookTests : LiveGameTest
{
    private static UIHallPicBook Book => UIHallPicBook.Instance;

    private static UIHallPicBookHeroInfo PiecePage => UIHallPicBookHeroInfo.Instance;

    [Fact]
    public void The_first_visit_opens_the_manual_and_later_ones_the_pieces()
    {
        Game.LogIn();
        Assert.True(Driver.IsShown("CityPicBookButton/GoRedPoint"));

        Driver.Tap("CityPicBookButton");
        Assert.Equal(AttachTab.PicGameManual, Book.Panle.CurrentTab);
        Assert.Contains("100 health", Driver.Read("UIHallPicBook/ScrollView"));

        Driver.Back();
        Driver.WaitFor<UIHallMain>();
        // The first visit has used up the red point, and with it the reason to start at the
        // manual.
        Assert.False(Driver.IsShown("CityPicBookButton/GoRedPoint"));
        Driver.Tap("CityPicBookButton");
        Assert.Equal(AttachTab.PicBookHero, Book.Panle.CurrentTab);
    }

    [Fact]
    public void A_way_here_that_names_no_tab_opens_the_usual_one()
    {
        Game.LogIn();

        // None is no tab of its own, so the book has to choose, and for a player who hasn't opened
        // it yet that is the manual.
        FunctionSkip.OpenUI(FuncSkip.UIHallPicBook, AttachTab.None);

        Driver.WaitFor<UIHallPicBook>();
        Assert.Equal(AttachTab.PicGameManual, Book.Panle.CurrentTab);
    }

    [Fact]
    public void The_picture_below_the_filters_comes_when_their_options_have_folded_up()
    {
        Game.LogIn();
        Open(AttachTab.PicBookHero);
        UIPicBookHero page = Book.Panle.Find<UIPicBookHero>()!;
        Driver.Tap("UIDropdownRace/Header");
        Assert.False(page.Troupe.ActiveSelf);

        page.UIDropdownRace.HideOptions();
        // The picture must still be hidden 0.05 seconds after the options begin to fold and be
        // back 0.2 seconds later, so that the two never overlap.
        Driver.Step(0.05);
        Assert.False(page.Troupe.ActiveSelf);
        Driver.Pass(0.2);
        Assert.True(page.Troupe.ActiveSelf);
    }

    [Fact]
    public void The_page_of_a_piece_browses_the_filtered_list_and_locks_stars_that_were_not_reached()
    {
        Game.LogIn();
        Open(AttachTab.PicBookHero);
        // The second race has to replace the first. If Gloom still counted, its pieces without
        // Tide would fail the check below.
        foreach (string race in new[] { "Gloom", "Tide" })
        {
            Driver.Tap("UIDropdownRace/Header");
            Driver.Tap($"UIDropdownRace/{race}");
        }

        List<ChessmanCardRes> tides = Book.Panle.Find<UIPicBookHero>()!.Pieces;
        Assert.All(tides, piece => Assert.Contains(piece.Races, race => race.LocalizedName == "Tide"));

        Driver.Tap("UIDropdownProfessions/Header");
        Driver.Scroll("FilterList", 5);
        Driver.Tap("UIDropdownProfessions/Mage");
        Assert.True(Driver.IsShown("@PicBook_NoChess"));
        // No piece is both Tide and Mage. The page says so, but Pieces stays the very list from
        // before, which is the one browsed from here on.
        Assert.Same(tides, Book.Panle.Find<UIPicBookHero>()!.Pieces);

        // The last piece gets its two stars ahead of time, because one step left from the first
        // piece wraps around to it.
        SelfPlayerInfo.Instance.ChessUnlockInfo.AddChessMaxStar(tides[^1].CardResId, 2);
        Driver.Tap("item_0/UIHeroItem0");
        Driver.Tap("buttonLeft");
        Assert.Equal(tides[^1], PiecePage.CurrentChess);
        Assert.True(CityModelCamera.IsVisable && CityModelCamera.IsrHighBloom);
        Driver.Tap("Stars/2");
        Assert.False(PiecePage.Locked.ActiveSelf);
        Driver.Tap("Stars/3");
        Assert.True(PiecePage.Locked.ActiveSelf);
        // Two steps of NextStar lead from the one-star card to its three-star form, whose figure
        // is shown even though it is locked.
        Assert.Equal(tides[^1].NextStar!.NextStar!.EntityResId, CityPicModel.Instance!.ResId);

        // A locked figure goes back to its pool with its own look.
        SceneObject locked = CityPicModel.Instance.CharacterObj!;
        // Reads the object kept in locked, also after another figure has taken the stand. Inactive
        // renderers are included, since an object back in the pool may be switched off.
        string ShaderName() => locked.GetComponentInChildren<ModelRenderer>(includeInactive: true)!.SharedMaterial!.Shader.Name;
        Assert.Equal(CityPicModel.LockShaderName, ShaderName());
        Driver.Tap("Stars/2");
        Assert.Equal(ModelMaterials.ShaderName, ShaderName());
        Driver.Tap("Stars/3");
        // The pool hands out the same object again, so a lock shader left on it would have shown
        // up wherever it was used next.
        Assert.Same(locked, CityPicModel.Instance.CharacterObj);

        Assert.True(FigureTurns());
        // The figure turns by itself until the player takes hold of it.
        Driver.Drag("at:640,300", "at:700,300");
        Assert.False(FigureTurns());

        Driver.Back();
        Assert.False(CityModelCamera.IsVisable || CityPicModel.Instance != null, "The stand is drawn behind the book.");
        Driver.Back();
        Driver.WaitFor<UIHallMain>();
        Assert.True(CityMain.IsVisable && !CityModelCamera.IsrHighBloom);
    }

    [Fact]
    public void Each_item_is_listed_once_when_the_book_is_the_first_to_read_the_records()
    {
        // Both are dropped so that the item list is built from nothing and has to bring in the
        // records itself. Comparing sorted ids then catches an item that is missing as well as one
        // listed twice.
        EquipmentResManager.DestroyInstance();
        BattleMetas.DestroyInstance();

        uint[] listed = [.. EquipmentResManager.Instance.EquipmentList.Select(item => item.ResId)];

        Assert.Equal(BattleMetas.Instance.EquipmentList.Select(record => record.ResId).Order(), listed.Order());
    }

    [Fact]
    public void A_node_of_the_tree_moves_tree_and_mark_and_a_cell_cuts_the_move_short()
    {
        Game.LogIn();
        Open(AttachTab.PicBookEquip);
        var page = (EquipmentPage)Book.Panle.Current!;
        UIEquipAnimCtrl tree = page.UIEquipAnimCtrl;
        EquipmentData part = page.Chosen!;

        // Node 0 is the item itself and the nodes after it are what it can become, so node 2
        // stands for DestEquipments[1].
        Driver.Tap(tree.Nodes[2]);
        Driver.Pass(1);
        Assert.Equal(part.DestEquipments[1], page.Chosen);
        Assert.Equal(page.Chosen, tree.Nodes[0].EquipSrc!.Data);

        tree.Nodes[1].OnClick();
        // Stops partway through the move that the click began, so the next choice has to break it
        // off. The full alphas at the end show that no node stayed half faded.
        Driver.Pass(0.35);
        page.ShowAllEquip(part.DestEquipments[0]);
        Driver.Pass(1);
        Assert.Equal(part.DestEquipments[0], tree.Nodes[0].EquipSrc!.Data);
        Assert.All(Enumerable.Range(0, tree.Nodes.Count), index => Assert.Equal(1, tree.Nodes[index].CanvasGroup.Alpha));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Leaving_while_a_piece_is_shown_or_on_its_way_leaves_nothing_behind(bool isOnItsWay)
    {
        Game.LogIn();
        Open(AttachTab.PicBookHero);
        UIPicBookHero list = Book.Panle.Find<UIPicBookHero>()!;
        list.ShowBookHeroInfo(list.Pieces[0]);
        // Going back with no time passed catches the page while it is still loading. The other
        // case lets it open and then has a match take over the screen.
        if (isOnItsWay)
        {
            HallState.GoBack();
            Driver.WaitFor<UIHallMain>();
        }
        else
        {
            Driver.Tap("UIHeroJob(Clone)[0]");
            HallState.Instance.ReqPvpMatch(PVPMODE.VEXMOOR);
            Driver.WaitUntil(() => BattleLoadingState.IsInstanceActive, seconds: 180);
        }

        // A lock left under isLoading would keep the screen blocked after the page that set it is
        // gone.
        Assert.False(UIHallPicBook.HasInstance || UIHallPicBookHeroInfo.HasInstance || UIScreenLock.Check("isLoading"));
        Assert.Null(CityPicModel.Instance);
    }

    [Theory]
    [InlineData(SystemLanguage.English)]
    [InlineData(SystemLanguage.ChineseSimplified)]
    public void Every_entry_opens_without_a_fault(SystemLanguage language)
    {
        Game.LogIn();
        // Set before the book opens, so that its pages are built in this language.
        Localization.Instance.SetLanguage(language);
        Open(AttachTab.PicBookHero);
        CheckPieces();
        CheckEquipment();
        CheckChoices(AttachTab.PicGameManual);
        CheckChoices(AttachTab.PicOperation);
        CheckLineUps();
    }

    private void Open(uint tab)
    {
        UIHallPicBook.OpenUI(tab);
        Driver.Pass(0.6);
    }

    /// <summary>
    /// Compares the rotation 0.3 seconds apart. A figure must be on the stand, or the lookup
    /// throws.
    /// </summary>
    private bool FigureTurns()
    {
        Transform figure = CityPicModel.Instance!.CharacterObj!.Transform;
        Quaternion before = figure.LocalRotation;
        Driver.Pass(0.3);
        return figure.LocalRotation != before;
    }

    private static void Check(string entry)
    {
        Frames(2, seconds: 0.3);
        AssertNoFaults(entry);
    }

    private void CheckPieces()
    {
        // Race by race, as each has a scene to load.
        List<ChessmanCardRes> pieces = [.. Book.Panle.Find<UIPicBookHero>()!.Pieces.OrderBy(piece => piece.Races.FirstOrDefault()?.ResId)];
        // No filter is set at this point, so the page must hold as many pieces as the config
        // names.
        Assert.Equal(BattleConfig.Instance.HeroChessmanIds.Length, pieces.Count);
        // Many pieces share a race or profession, so a synergy's comment is opened only the first
        // time it turns up.
        HashSet<IdentityRes> read = [];
        // Hands over the sorted list, so the button to the right follows the same order as the
        // loop.
        Book.ShowPiece(pieces, pieces[0]);
        foreach (ChessmanCardRes piece in pieces)
        {
            Driver.WaitUntil(() => UIHallPicBookHeroInfo.HasInstance && PiecePage.CurrentChess == piece);
            Check(piece.Name);
            // Relies on the labels standing with races first and professions after. Zip drops what
            // is left over on the longer side.
            foreach ((UIHeroJob label, IdentityRes synergy) in
                PiecePage.SceneObject.GetComponentsInChildren<UIHeroJob>().Zip(piece.Races.Concat(piece.Professions)))
            {
                if (read.Add(synergy))
                {
                    label.ShowItemComment();
                    Check(synergy.LocalizedName);
                    UIBubbleTips.CloseIfOpen(BubbleTipType.Totem);
                }
            }

            // The last choice on the page is the highest star, which is the third.
            PiecePage.SceneObject.GetComponentsInChildren<BookChoice>()[^1].OnBtnClick();
            Check($"{piece.Name} with three stars");
            PiecePage.OnBtnRight();
        }

        // One step right from the last piece leads back to the first, so the loop ends where it
        // began.
        Driver.WaitUntil(() => PiecePage.CurrentChess == pieces[0]);
        Driver.Back();
    }

    private static void CheckEquipment()
    {
        Book.ShowBtn(AttachTab.PicBookEquip);
        foreach (EquipmentData item in EquipmentResManager.Instance.EquipmentList)
        {
            ((EquipmentPage)Book.Panle.Current!).ShowAllEquip(item);
            Check(item.Res.LocalizedName);
        }
    }

    private static void CheckChoices(uint tab)
    {
        Book.ShowBtn(tab);
        foreach (BookChoice choice in Book.Panle.SceneObject.GetComponentsInChildren<BookChoice>())
        {
            choice.OnBtnClick();
            Check(choice.Label.Value);
        }
    }

    private static void CheckLineUps()
    {
        Book.ShowBtn(AttachTab.PicChessLineUp);
        var page = (LineUpPage)Book.Panle.Current!;
        CfgDataMgr.Instance.GetLineUpDatas(out List<LineUpData> lineUps);
        foreach (LineUpData lineUp in lineUps)
        {
            Assert.True(CfgDataMgr.Instance.GetGenreInfoById(lineUp.RaceId, out IReadOnlyList<GenreData> combinations));
            foreach (GenreData combination in combinations)
            {
                page.OpenUIByLineUpData(lineUp);
                Check(lineUp.Desc);
                page.OpenUIByGenreData(combination);
                Check(combination.Name);

                List<ChessmanCardRes> pieces = [.. PieceRow.Parse(combination.ChessList).Distinct()];
                // A name that can't be read or comes twice makes the list shorter than the split:
                // three parts with one repeated leave two pieces.
                Assert.Equal(combination.ChessList.Split('|').Length, pieces.Count);
                // The pieces of a combination must be enough to wake the synergy that the line-up
                // is listed under.
                Assert.Contains(IdentityBattleHelper.GetActiveIdentitys(pieces), synergy => synergy.Res.ResId == lineUp.RaceId);
            }
        }
    }
}
