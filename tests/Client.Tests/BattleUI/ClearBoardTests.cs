/*
 * Projects points of the board, bench, share row and avatars to the screen and looks for panels
 * that contain them. PanelsKeepClear brings up one crowded state after another and calls
 * AssertClear on each, which pairs the world points of Spots with the rectangles of Panels. The
 * states build on each other, so the order of the steps matters. A second test checks that a
 * banner stays below whatever panel is open, using the edges of both on the screen.
 */
namespace Vexmoor.Client.Tests;

/// <summary>No panel lies over a cell, a bench, a share row or an avatar, at any shape of the screen.</summary>
public sealed class ClearBoardTests : BoardTest
{
    private const float SlotRadius = 0.4f;
    private const float PieceHeight = 1.2f;
    private const float AvatarRadius = 0.3f;

    /// <summary>
    /// Must stay above Sizes, which reads it: static fields are initialised in the order they are
    /// written.
    /// </summary>
    private static readonly (int Width, int Height) UsualSize = (1334, 750);
    /// <summary>
    /// UsualSize comes last so that a check of all sizes leaves the screen at 1334x750. The checks
    /// that pass their own sizes rely on this.
    /// </summary>
    private static readonly (int Width, int Height)[] Sizes = [(2400, 1080), (1024, 768), UsualSize];

    /// <summary>
    /// The cases are a solo match and both seats of a team match; the seat picks whose area is
    /// watched.
    /// </summary>
    [Theory]
    [InlineData(false, 0)]
    [InlineData(true, 0)]
    [InlineData(true, 1)]
    public void PanelsKeepClear(bool isTeam, int seat)
    {
        Sit(round: 6, mode: isTeam ? TeamMode : 0);
        BattlePlayer player = Host.Team.PlayerList[seat];
        UIBattlePlayerPanel.Instance.OnEnterPlayerArea(player);
        Host.SetEquips([.. EquipmentResManager.Instance.EquipmentList.Take(4).Select(item => item.ResId)]);
        // Waits past the time at which the Ready button is offered, so that the button is among
        // the panels checked.
        PlayUntil(() => Match.PhaseLastTimeMs > UIBattleInfoPanel.ReadyAfterMs);
        SetShop(open: false);
        GrowAvatars();
        AssertClear("at rest");

        EverybodyTalks(player.OwnPieces[0].Data.Res);
        AssertClear("with chat");

        // The tip is filled anew for every hero, since its content depends on the piece. To keep
        // this affordable, only the size the screen already has is checked.
        foreach (uint id in BattleConfig.Instance.HeroChessmanIds)
        {
            ChessmanCardRes kind = ChessmanCardResManager.Instance.GetResByCardId(id, 1)!;
            Board.SetChessmanInfoActive(true, new ChessmanCardData { Res = kind, State = ChessmanCardState.OnHand, OwnerId = player.ID });
            Frames(1, 0);
            AssertClear($"with the tip of {kind.Name}", sizes: [UsualSize]);
        }

        // The loop has not closed the tip of its last hero, so the depot and the sell area are
        // added to it.
        UISwitchViewControl.Instance.OpenView(Depot.SceneObject);
        UIBattleGiveEquipArea.Instance?.SetGiveAreaActive(Host.EquipmentList[0]);
        AssertClear("with tip, sell area and depot");
        GameSettings.Instance.SellPosOn = true;
        AssertClear("with the sell area at the left");

        UISwitchViewControl.Instance.CloseAllActiveView();
        List<IdentityBattleData> synergies = player.BattleCardsData.Identities;
        // The list belongs to the player's data and is changed in place below, so its records are
        // copied first and put back afterwards.
        IdentityBattleData[] own = [.. synergies];
        foreach (int count in (int[])[9, 13, 14])
        {
            synergies.Clear();
            // One active record is repeated to reach the wanted length. First throws if the player
            // has no active synergy, so the board from Sit must have one.
            synergies.AddRange(Enumerable.Repeat(own.First(record => record.ActiveCount > 0), count));
            UIBattleGroupBuffPanel.SetChessmanFresh(isSwitchPlayer: true);
            UIBattleGroupBuffPanel.Instance.SetUnActiveView(true);
            AssertClear($"with {count} synergies");
        }

        synergies.Clear();
        synergies.AddRange(own);
        UIBattleGroupBuffPanel.Instance.SetUnActiveView(false);
        PlayUntil(() => Match.CurPhase == RoundPhase.Battle);
        // ShownBoards is asked again because other boards may be visible in the fight than in the
        // preparation, and their avatars need the largest size too.
        GrowAvatars();
        EverybodyTalks(player.OwnPieces[0].Data.Res);
        Info.Rect_WaitBattleOver.SetActive(true);
        Host.Teammate?.DoGiveUp(true);
        AssertClear("in a fight");
    }

    /// <summary>
    /// Three situations follow one another: nothing in the middle, the compose tree open, and the
    /// shop open. In the first two the barrage must also have shrunk to no height while the banner
    /// is up.
    /// </summary>
    [Fact]
    public void ABannerGivesWayToPanelsInTheMiddleAndToTheShop()
    {
        Sit(round: 6);
        SetShop(open: false);
        UITopTipWindow banners = UITopTipWindow.Instance;
        banners.ShowTopTipBox(UITopTipWindow.TipWindow.GameStart, "Fight!", "", adjust: false);
        Frames(4, 0.1);
        Assert.Equal(0, UIBarragePanel.Instance.Content.Size.Y);
        Host.SetEquips([EquipmentResManager.Instance.EquipmentList[0].ResId]);
        Driver.Tap("Button_Equip");
        Driver.Tap("UIBattleEquipPanel/Cell[0]");
        // Shown a second time because the taps on the depot have taken time since the first
        // banner.
        banners.ShowTopTipBox(UITopTipWindow.TipWindow.GameStart, "Fight!", "", adjust: false);
        Frames(4, 0.1);
        AssertBannerBelow(UIEquipComposeTreePanel.Instance.Window.RectTransform);
        Assert.Equal(0, UIBarragePanel.Instance.Content.Size.Y);
        // The banner is not shown again here, so the one already up has to be clear of the shop
        // once it opens.
        SetShop(open: true);
        Frames(4, 0.1);
        AssertBannerBelow(Shop.GuideButton_Fresh.SceneObject.RectTransform);

        void AssertBannerBelow(RectTransform other)
        {
            RectTransform banner = banners.GameStartTipAnim.SceneObject.RectTransform;
            Assert.True(banner.SceneObject.ActiveInHierarchy);
            // Screen Y grows upwards, so the top edge of the banner must not be above the bottom
            // edge of the other panel. If that edge is at 200, a banner top at 180 passes and one
            // at 210 fails.
            Assert.InRange(banner.LocalToScreen(banner.Rect.Max).Y, 0, other.LocalToScreen(other.Rect.Min).Y);
        }
    }

    /// <summary>
    /// Fills the barrage and all chat bubbles at once, then lets a second pass so that they are
    /// laid out.
    /// </summary>
    private static void EverybodyTalks(ChessmanCardRes piece)
    {
        // Ten times 11 characters make 110, cut to the longest chat text allowed. The cut throws
        // if MaxLength is ever raised above 110; repeat the words more often then.
        string words = string.Concat(Enumerable.Repeat("Wide words ", 10))[..ChatText.MaxLength];
        foreach ((int index, UIBattlePlayerElement row) in UIBattlePlayerPanel.Instance.BattlePlayerSimpleList.Index())
        {
            UIBarragePanel.Instance.SendText(words);
            // Rows 0, 2 and so on show plain words, the others a message about a piece, so both
            // kinds of bubble are measured.
            if (index % 2 == 0)
            {
                row.ShowChat(0, words, 0);
            }
            else
            {
                row.ShowChat(0, CampText.CreateObjects(CampText.Build(CampText.AboutPiece("I lend you:", piece)))!);
            }
        }

        Frames(10, 0.1);
    }

    private static IEnumerable<BattleArea> ShownBoards() => Match.BattleAreaList.Where(area => area.Art.Visible);

    /// <summary>
    /// Gives the avatars on visible boards the scale of an endless combo, the worst case for being
    /// covered. The wanted scale is divided by the avatar's own: one with Scale 2 gets half of
    /// largest on its root.
    /// </summary>
    private static void GrowAvatars()
    {
        float largest = ChessPlayerPerformer.RoundComboToScale(int.MaxValue);
        foreach (ChessPlayerPerformer avatar in ShownBoards().SelectMany(area => area.Art.ChessPlayers))
        {
            avatar.GetRootTransform().LocalScale = new Vector3(largest / avatar.Scale);
        }
    }

    /// <summary>
    /// Collects the faults of all sizes before it fails, so one run names every panel in the way.
    /// When sizes are passed the screen is not resized; they must then match the size it already
    /// has, as they only label the message.
    /// </summary>
    private static void AssertClear(string moment, (int Width, int Height)[]? sizes = null)
    {
        List<string> faults = [];
        foreach ((int width, int height) in sizes ?? Sizes)
        {
            if (sizes == null)
            {
                Screen.Resize(width, height);
                Frames(2, 0.1);
            }

            // The points are projected after the resize, because the camera's result depends on
            // the screen. ToList keeps them from being projected again for each panel.
            var spots = Spots().Select(spot => (spot.Name, Point: BattleCamera.Instance.Cam.WorldToScreenPoint(spot.Point))).ToList();
            faults.AddRange(
                from panel in Panels()
                from spot in spots
                where panel.Area.Contains(new Vector2(spot.Point.X, spot.Point.Y))
                select $"{width}x{height} {moment}: {panel.Name} covers {spot.Name}");
        }

        // Many points share a name such as "a cell", so without Distinct one panel would repeat
        // the same line.
        Assert.True(faults.Count == 0, string.Join('\n', faults.Distinct()));
    }

    /// <summary>The marks on pieces and the count on the rail belong to the board. The barrage counts with all of its lanes.</summary>
    private static IEnumerable<(string Name, Rect Area)> Panels()
    {
        // Pictures under these two nodes are drawn over the board on purpose and are left out.
        Transform[] ofTheBoard = [Info.ChessmanContent.Transform, Info.ChessmanCountPoint.Transform];
        IEnumerable<RectTransform> pictures = UIBattleVexmoorMode.Instance.SceneObject.GetComponentsInChildren<Image>()
            .Where(image => image is { Enabled: true, Sprite: not null } && !ofTheBoard.Any(image.Transform.IsChildOf))
            .Select(image => image.RectTransform)
            .Where(rect => !IsFadedOut(rect) && rect.GetComponentInParent<Mask>() == null);
        return
            from rect in pictures.Append(UIBarragePanel.Instance.Content)
            let a = rect.LocalToScreen(rect.Rect.Min)
            let b = rect.LocalToScreen(rect.Rect.Max)
            select ($"{rect.Parent!.Name}/{rect.Name}", Rect.FromMinMax(Vector2.Min(a, b), Vector2.Max(a, b)));

        // Climbs to the root: one CanvasGroup with an alpha below 0.01 anywhere above a picture
        // hides it, whatever the groups nearer to it say.
        static bool IsFadedOut(Transform? node) =>
            node != null && (node.GetComponent<CanvasGroup>() is { Alpha: < 0.01f } || IsFadedOut(node.Parent));
    }

    private static IEnumerable<(string Name, Vector3 Point)> Spots()
    {
        foreach (BattleArea area in ShownBoards())
        {
            // Steps of half a cell, with both borders included, hit corners, edge middles and
            // centres. A width of 8 gives 17 values of x.
            for (float x = 0; x <= area.AreaWidth; x += 0.5f)
            {
                for (float y = 0; y <= area.AreaHeight; y += 0.5f)
                {
                    yield return ("a cell", area.Art.ArtRoot.Position + new Vector3(x, 0, y));
                }
            }
        }

        IEnumerable<(string, Vector3)> figures = ScenePrefabsArea.Instance.HandObjs
            .SelectMany(slot => Figure("the bench", slot.Position, SlotRadius, PieceHeight))
            .Concat(ScenePrefabsArea.Instance.ShareObjs.SelectMany(slot => Figure("the share row", slot.Position, SlotRadius, PieceHeight)))
            .Concat(ShownBoards().SelectMany(area => area.Art.ChessPlayers).SelectMany(Avatar));
        foreach ((string, Vector3) spot in figures)
        {
            yield return spot;
        }
    }

    private static IEnumerable<(string, Vector3)> Avatar(ChessPlayerPerformer avatar)
    {
        ModelRenderer body = avatar.Model!.GetComponentInChildren<ModelRenderer>()!;
        // Takes the height from the model's bounds times its world scale, so an avatar enlarged by
        // GrowAvatars is measured at its enlarged height.
        float height = body.Model!.Bounds.Max.Y * body.Transform.WorldScale.Y;
        Vector3 foot = avatar.GetRootTransform().Position;
        return Figure($"the avatar at {foot}", foot, AvatarRadius, height);
    }

    /// <summary>
    /// Stands in for a figure with nine points, three across and three up. Radius 0.4 and height
    /// 1.2 give x offsets of -0.4, 0 and 0.4 at heights 0, 0.6 and 1.2.
    /// </summary>
    private static IEnumerable<(string, Vector3)> Figure(string name, Vector3 foot, float radius, float height) =>
        from side in new[] { -radius, 0, radius }
        from share in new[] { 0, 0.5f, 1 }
        select (name, foot + new Vector3(side, share * height, 0));
}
