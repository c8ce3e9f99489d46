/*
 * Brings a real match to a chosen moment and then works its screen through the driver, by tapping,
 * pressing and dragging named targets. Nearly every method begins with Sit, directly or through a
 * helper, because Host and the panels are used only once a match is under way. The helpers cover
 * the common openings: a fight, a bench of triples, a grown avatar, a tapped or held button, and
 * play up to a result. After an action, Driver.Pass or AdvanceUnseen moves time on so that the
 * screen can follow.
 */
namespace Vexmoor.Workbench;

/// <summary>The match screen at the moments that a player sees most, and with each of its panels. The match plays on from there.</summary>
public sealed class MatchScene : SeatedScene
{
    /// <summary>The front piece of the board with the least equipment.</summary>
    private static string Piece => Host.OwnPieces.Select(piece => piece.Data).OrderBy(card => (card.EquipmentList.Count, card.PosY))
        .Select(card => $"piece:{card.PosX},{card.PosY}").First();

    public void Prepare() => Sit();

    public void Fight() => SitInFight(mode: 0);

    public void Team() => SitInFight(WatchedMatch.TeamMode);

    public void Shop() => SitAndTap("Button_Store");

    public void Card()
    {
        Shop();
        Driver.Press("UIHeroSelecElement (1)");
        Driver.Pass(1);
    }

    public void Tip()
    {
        Sit();
        Driver.Tap(Piece);
    }

    public void Drag()
    {
        Sit();
        // Pressed and moved but not let go, so the piece stays in the air over the cell.
        Driver.Press(Piece);
        Driver.MoveTo("cell:5,1");
    }

    public void Sale()
    {
        Sit();
        Driver.Drag(Piece, "Rect_Sell");
    }

    public void Compose()
    {
        Sit();
        EquipmentData item = EquipmentResManager.Instance.EquipmentList.First(item => item.SrcEquipemnts.Count > 1);
        // Hands out two full sets of the parts, so that parts remain in the panel after one of
        // each has been used.
        Host.SetEquips([.. item.SrcEquipemnts.Select(part => part.Data.ResId), .. item.SrcEquipemnts.Select(part => part.Data.ResId)]);
        Driver.Tap("Button_Equip");
        // Kept in a local because Piece picks the card with the least equipment. After the first
        // drag this piece wears a part, and a second look could name another one.
        string wearer = Piece;
        Driver.Drag(PathOfCell(item.SrcEquipemnts[0].Data), wearer);
        // The cell's path is worked out only now, after the first drag, so it follows the present
        // order of the equipment list.
        Driver.Drag(PathOfCell(item.SrcEquipemnts[1].Data), wearer);
    }

    public void Tree()
    {
        Sit();
        EquipmentData item = EquipmentResManager.Instance.EquipmentList.First(item => item.SrcEquipemnts.Count > 1);
        // One set of parts is enough here, as the tree is opened for the finished item and nothing
        // is dragged.
        Host.SetEquips([.. item.SrcEquipemnts.Select(part => part.Data.ResId)]);
        Driver.Tap("Button_Equip");
        UISwitchViewControl.Instance.OpenView(UIEquipComposeTreePanel.Instance.SceneObject, item);
        Driver.Pass(0.5);
    }

    /// <summary>Golden stars over the bench, where three copies make the next star.</summary>
    public void Merge() => SitWithTriples(mode: 0);

    public void TeamMerge() => SitWithTriples(WatchedMatch.TeamMode);

    public void Sharing()
    {
        Sit(mode: WatchedMatch.TeamMode);
        Driver.Drag(Piece, "share:0");
        Driver.Tap("share:0");
    }

    public void Round()
    {
        Sit(phase: RoundPhase.RoundStart);
        // Starts at the beginning of the round and plays on into the preparation phase. Both
        // conditions must hold in the same frame.
        WatchedMatch.RunUntil(() => WatchedMatch.Context is { CurPhase: RoundPhase.Prepare, PhaseLastTimeMs: > 1400 });
    }

    public void Versus()
    {
        Sit(UsualRound + 1, RoundPhase.BattleStart);
        Application.AdvanceUnseen(0.5);
    }

    public void Victory() => PlayUntil(WINTYPE.WINTYPE_WIN);

    public void Defeat() => PlayUntil(WINTYPE.WINTYPE_FAIL);

    /// <summary>The widest figures that the purse and the stall have to hold.</summary>
    public void TopLevel()
    {
        Sit();
        // The largest possible gain takes the player to the top level, whatever experience the
        // level tables ask for.
        Host.GainExp(int.MaxValue);
        Host.SetGold(100);
        Driver.Tap("Button_Store");
        Driver.Tap("GuideButton_ReadChessBook");
        Driver.Pass(0.5);
    }

    /// <summary>Neighbours on the board and the bench that wear one to three things each.</summary>
    public void Worn()
    {
        Sit();
        // Removes what the seated match has already given the player, so that the pieces below
        // show only their own items.
        Host.RecycleAllItems();
        uint[] kinds = BattleConfig.Instance.HeroChessmanIds;
        List<EquipmentData> items = EquipmentResManager.Instance.EquipmentList;
        // Derives a varied card from its index: level and number of items both cycle through 1 to
        // 3. Index 4 gives level 2 and the items at 12 and 13. Skipping three per index keeps any
        // two cards from sharing an item.
        ChessmanCardData Card(int index, ChessmanCardState state, int x, int y = 0) => new()
        {
            Res = ChessmanCardResManager.Instance.GetResByCardId(kinds[index * 5 % kinds.Length], 1 + (uint)index % 3)!,
            OwnerId = Host.ID, State = state, PosX = x, PosY = y,
            EquipmentList = [.. items.Skip(index * 3).Take(1 + index % 3)],
        };
        // Two rows of three: places 0 to 2 stand at y = 3 and places 3 to 5 at y = 2, with x from
        // 2 to 4.
        Host.GuideRefreshBattleCards(
            [.. Enumerable.Range(0, 6).Select(place => Card(place, ChessmanCardState.InBattle, 2 + place % 3, 3 - place / 3))]);
        // The index goes on from 6, so the bench continues the board's sequence instead of
        // repeating it.
        Host.GuideRefreshHandCards([.. Enumerable.Range(0, 8).Select(place => Card(6 + place, ChessmanCardState.OnHand, place))]);
        Driver.Pass(1);
    }

    public void Streaks()
    {
        Sit();
        // Zip stops at the shorter side, so at most four players get a streak; the last one, -3,
        // is a losing one.
        foreach ((BattlePlayer player, int streak) in WatchedMatch.Context.PlayerMgr.PlayerList.Zip([5, 8, 10, -3]))
        {
            player.RoundResultCombo = streak;
        }

        Application.AdvanceUnseen(1);
    }

    /// <summary>The avatar at its largest, beside the players' list.</summary>
    public void Grown() => SitGrown(mode: 0, seat: 0);

    /// <summary>The same under the tallest kind of tip, on a team's second board.</summary>
    public void Partner()
    {
        SitGrown(WatchedMatch.TeamMode, seat: 1);
        // Read after SitGrown, which has switched the view to the teammate's seat. The piece then
        // comes from the second board.
        ChessmanCardData card = BattleStuff.LockPlayer!.OwnPieces.First().Data;
        UIBattleVexmoorPresenter.Instance.SetChessmanInfoActive(true, card);
        Driver.Pass(0.5);
    }

    public void Synergy()
    {
        Sit();
        // Needs at least one active synergy on the board; with none, the index throws.
        Driver.Tap(UIBattleGroupBuffPanel.Instance.ActiveBuffs[0]);
    }

    public void Synergies()
    {
        Sit(UsualRound + 4, mode: WatchedMatch.TeamMode);
        UIBattleGroupBuffPanel.Instance.SetUnActiveView(true);
        Driver.Pass(0.5);
    }

    public void LineUps() => SitAndTap("Button_OpenDes");

    public void Record() => SitAndTap("Button_Record");

    public void Question() => SitAndTap("GuideButton_ReadChessBook");

    public void Income() => SitAndHold("Button_MoneyAction");

    public void Chances() => SitAndHold("Button_ProbabilityAction");

    public void Explanation() => SitAndHold("GuideButton_ReadChessBook");

    public void Guest()
    {
        Sit();
        // Picks the first row that belongs to somebody else, as the host's own row would not lead
        // to another board.
        Driver.Tap(UIBattlePlayerPanel.Instance.BattlePlayerSimpleList.First(row => row.PlayerData != Host));
        WatchedMatch.Watch(BattleStuff.LockPlayer!);
    }

    public void Chat()
    {
        Sit();
        List<UIBattlePlayerElement> rows = UIBattlePlayerPanel.Instance.BattlePlayerSimpleList;
        rows[0].ShowChat(12502, "Lovely queen!", 0);
        rows[1].ShowChat(12503, "", 12003);
        rows[2].ShowChat(12501, "Who took all the Tides? <b>Give one back</b>", 0);
        // The first three rows get plain strings or an ID, while this one gets ready-made objects,
        // built from a text about the host's first piece.
        rows[3].ShowChat(12504, CampText.CreateObjects(CampText.Build(CampText.AboutPiece("I need:", Host.OwnPieces[0].Data.Res)))!);
        UIBarragePanel.Instance.SendText("Odda: Good luck, everybody");
        UIBarragePanel.Instance.SendText("Corrin: Who took all the Tides?");
        Application.AdvanceUnseen(2.5);
    }

    public void Mate()
    {
        Sit(mode: WatchedMatch.TeamMode);
        UITeamVexmoormanPresenter.Instance!.SwitchAreaByCamera(Host.Teammate!);
        Driver.Pass(1.5);
    }

    /// <summary>The variant of the players' list that no mode uses, with its window open.</summary>
    public void TeamList()
    {
        Sit(mode: WatchedMatch.TeamMode);
        // The parent has to be read before the panel is destroyed, so that the team panel can take
        // the same place.
        Transform place = UIBattlePlayerPanel.Instance.Transform.Parent!;
        UIBattlePlayerPanel.DestroyInstance();
        UIBattlePlayerTeamPanel.CreateInstance(place);
        UIBattlePlayerPanel.Instance.Install();
        UIBattlePlayerPanel.Instance.SetDesWindowActive(true);
        Application.AdvanceUnseen(1);
    }

    public void Vote()
    {
        Sit(mode: WatchedMatch.TeamMode);
        Driver.Tap("Button_Store");
        // The teammate gives up rather than the host, so the host is the one who sees the vote.
        Host.Teammate!.DoGiveUp(true);
        Application.AdvanceUnseen(0.5);
    }

    public void Finish()
    {
        Sit(int.MaxValue, RoundPhase.GameOver);
        Application.AdvanceUnseen(1);
    }

    /// <summary>
    /// Names a cell by the item's present index in the host's list. Call it right before use, since
    /// the index is out of date once the list changes.
    /// </summary>
    private static string PathOfCell(EquipmentData item) => $"UIBattleEquipPanel/Cell[{Host.EquipmentList.IndexOf(item)}]";

    private void SitInFight(int mode)
    {
        Sit(UsualRound + 4, RoundPhase.BattleStart, mode);
        // Waits until the battle is under way, and not merely begun, before the scene is shown.
        WatchedMatch.RunUntil(() => WatchedMatch.Context is { CurPhase: RoundPhase.Battle, PhaseLastTimeMs: > 6000 });
    }

    private void SitWithTriples(int mode)
    {
        Sit(mode: mode);
        uint[] kinds = [.. BattleConfig.Instance.HeroChessmanIds.Take(2)];
        // Six level 1 cards alternate between two kinds: places 0, 2 and 4 hold the first and 1, 3
        // and 5 the second, which makes three copies of each.
        Host.GuideRefreshHandCards([.. Enumerable.Range(0, 6).Select(place => new ChessmanCardData
        {
            Res = ChessmanCardResManager.Instance.GetResByCardId(kinds[place % 2], 1)!, State = ChessmanCardState.OnHand, OwnerId = Host.ID,
            PosX = place,
        })]);
        Driver.Pass(0.5);
    }

    private void SitGrown(int mode, int seat)
    {
        Sit(mode: mode);
        BattlePlayer player = Host.Team.PlayerList[seat];
        WatchedMatch.Watch(player);
        // The streak is set before the win event is sent, so the avatar finds the count for
        // growing when it handles the result.
        player.RoundResultCombo = BattleConfig.Instance.ChessPlayerIncScaleCnt;
        ChessPlayerPerformer avatar = player.BattleArea.Art.SelfChessPlayer!;
        avatar.HandleBattleAreaEvent(new BattleAreaResultEvent { Param = new BattleAreaResultParam { Result = WINTYPE.WINTYPE_WIN } });
        // Three seconds let the avatar finish its reaction before the scene is shown.
        Application.AdvanceUnseen(3);
    }

    private void SitAndTap(string target)
    {
        Sit();
        Driver.Tap(target);
    }

    /// <summary>
    /// Presses the target without letting go, then lets a second pass, for panels that show only
    /// while a button is held.
    /// </summary>
    private void SitAndHold(string target)
    {
        Sit();
        Driver.Press(target);
        Driver.Pass(1);
    }

    private void PlayUntil(WINTYPE result)
    {
        Sit(round: 6);
        // Checks the phase and the result together, so a round that ends the other way is passed
        // over and play goes on to a later one.
        WatchedMatch.RunUntil(
            () => Host.CurRoundStat is { Phase: PlayerRoundStatPhase.BattleEnd } round && round.RoundResult == result, 0.1);
        Application.AdvanceUnseen(0.9);
    }
}
