/*
 * Checks what the client shows and plays of a running match: boards and scenes, touches, dropped
 * equipment, pieces, effects and sound. Most tests start a seeded bot match, many through
 * FirstPiece, then change the watched player or act on a piece and step frames. Setting
 * BattleStuff.LockPlayer is the usual way to hide one board and show another. Frames of zero
 * length let waiting work finish while match time stands still.
 */
namespace Vexmoor.Client.Tests;

public class StageTests : ShownMatchTest
{
    [Fact]
    public void MonitorsLetGoInReverseAndTakeHoldInOrder()
    {
        Play(BotMatch.Create(2, 7));
        List<string> heard = [];
        Listener first = new("M1", heard), second = new("M2", heard);
        // The first listener is added twice but must be heard once. With trigger off, adding and
        // removing report nothing, so the list holds only the change of player.
        Array.ForEach([first, second, first], listener => BattleStuff.AddMonitor(listener, trigger: false));

        BattleStuff.LockPlayer = Players[1];

        Array.ForEach([first, second], listener => BattleStuff.RemoveMonitor(listener, trigger: false));
        // The player changes completely before the board does. In both, release runs from the last
        // monitor to the first and taking hold from first to last.
        Assert.Equal(
            ["M2 -1", "M1 -1", "M1 +2", "M2 +2", "M2 -board 1 for 2", "M1 -board 1 for 2", "M1 +board 2 after 1",
                "M2 +board 2 after 1"], heard);
    }

    [Fact]
    public void TheLastWishForASceneWins()
    {
        Play(BotMatch.Create(2, 7));

        BoardScenes.Show("Scene_2_2");
        // The second wish arrives while the first scene is still loading; that one must not remain
        // loaded beside it.
        BoardScenes.Show("Scene_2_3");
        FramesUntil(() => !BoardScenes.IsLoading);

        Assert.Equal("Scene_2_3", BoardScenes.Current);
        Assert.Single(Scene.Loaded, scene => scene.Roots.Any(root => root.GetComponent<Scenery>() != null));
    }

    [Fact]
    public void AnotherBoardComesWhenTheVeilIsDownUnlessThePlayerTurnsBack()
    {
        Play(BotMatch.Create(2, 7));
        BattleStage stage = BattleStuff.BattleStage!;
        stage.ShowBoardOf(Players[1]);
        Frames(6);
        // The veil is still coming down: the wish has changed, but the shown board has not.
        // Turning back now must leave the first player locked.
        Assert.Equal((Players[1], Players[0]), (stage.Watched, BattleStuff.LockPlayer));
        stage.ShowBoardOf(Players[0]);
        PlayUntil(() => !UIBattleAreaSwitch.IsVisable);
        Assert.Equal((Players[0], Players[0]), (stage.Watched, BattleStuff.LockPlayer));

        // The list ignores a touch on whoever is watched already.
        foreach (BattlePlayer next in (BattlePlayer[])[Players[1], Players[0], Players[1]])
        {
            UIBattlePlayerPanel.Instance.Visit(next);
            PlayUntil(() => !UIBattleAreaSwitch.IsVisable);
            Assert.Same(next, BattleStuff.LockPlayer);
        }
    }

    [Fact]
    public void OfATeamsFightsOnlyTheOneOnTheScreenIsHeardAndNumbered()
    {
        Play(BotMatch.Create(4, 7, modeEntry: TeamMode));
        Transform board = BattleStuff.LockArea!.Art.ArtRoot, sounds = AudioManager.Instance.AudioNode;
        (int numbers, int heard) = (0, 0);
        PlayUntil(() =>
        {
            // Numbers are gathered only during the battle phase, when several boards of the teams
            // fight at once.
            FloatText[] texts = Match.CurPhase == RoundPhase.Battle ? Shown<FloatText>() : [];
            AudioSource[] playing = [.. sounds.SceneObject.GetComponentsInChildren<AudioSource>().Where(source => source.Clip != null)];
            Assert.All(texts, text => Assert.True(text.Transform.IsChildOf(board)));
            // The range holds the shown board, so a source outside it would belong to another
            // fight.
            Assert.All(playing, source => Assert.InRange(source.Transform.Position.X, -8, 8));
            (numbers, heard) = (numbers + texts.Length, heard + playing.Count(source => source.Clip!.Name == "step"));
            return Match.CurRound > 2;
        });

        // Guards against a run in which no number or step occurred and the checks above had
        // nothing to examine.
        Assert.True(numbers > 0 && heard > 0);
    }

    [Fact]
    public void ATapNamesItsCellAndWalksTheAvatarThere()
    {
        Play(BotMatch.Create(2, 7, idle: true));
        GameSettings.Instance.MoveChessClickOn = true;
        Frames(60);
        // Works backwards from a spot on the board to the screen, so the tap goes through the real
        // camera.
        Vector2 point = BattleCamera.Instance.Cam.WorldToScreenPoint(new Vector3(-2.5f, 0, -1.5f)).AsVector2();

        Input.Post(InputEvent.Press(point));
        // The press must be processed before the ray is cast, and the ray is cast before the
        // release, while the touch still exists.
        Frames();
        BattleChessGrid cell = TouchRaycaster.RayCast<BattleChessGrid>()!;
        Input.Post(InputEvent.Release(point));
        // Gives the avatar 8 seconds to walk, after which it must stand within 0.05 of the tapped
        // spot.
        Frames(80, 0.1);

        Assert.Equal((1u, 1, 2), (cell.OwnId, cell.GridX, cell.GridY));
        Assert.True(
            Vector3.Distance(new Vector3(-2.5f, 0, -1.5f), BattleStuff.LockArea!.Art.SelfChessPlayer!.Model!.Transform.Position) < 0.05f);
    }

    [Fact]
    public void EquipmentDroppedOnAHiddenBoardIsThereWhenItIsShownAndAClickPicksItUp()
    {
        Play(BotMatch.Create(2, 7, idle: true));
        PlayUntil(() => Match.CurPhase == RoundPhase.Prepare);
        // Hides the first player's board. The item is then put straight into the board's list with
        // no event, so it can only become visible when the board is shown again.
        BattleStuff.LockPlayer = Players[1];
        uint equipment = BattleMetas.Instance.EquipmentList[0].ResId;
        Players[0].BattleArea.GroundEquipments.Add(new BattleAreaEquipmentItem
        {
            DropId = 99,
            EquipmentId = equipment,
            Pos = new Vector2d(4f, 2f),
        });
        BattleStuff.LockPlayer = Players[0];
        // The click needs the final camera view and a finished pick-up object, so the scene must
        // be loaded and some frames drawn first.
        FramesUntil(() => !BoardScenes.IsLoading);
        Frames(90);
        Vector2 point =
            BattleCamera.Instance.Cam.WorldToScreenPoint(Assert.Single(Shown<EquipmentCollider>()).Transform.Position).AsVector2();

        Input.Post(InputEvent.Press(point));
        Frames();
        Input.Post(InputEvent.Release(point));
        Frames(30);

        Assert.Empty(Shown<EquipmentCollider>());
        Assert.Single(Players[0].EquipmentList);
    }

    [Fact]
    public void OfNamesOnTheGroundThatWouldOverlapOneIsShownAndNoneInAFight()
    {
        Play(BotMatch.Create(2, 7));
        PlayUntil(() => Match is { CurRound: 3, CurPhase: RoundPhase.Prepare });
        // The names at 1 and 1.4 would overlap, while the one at 6 has room.
        foreach (float x in (float[])[1f, 1.4f, 6f])
        {
            Match.HandleBattleAreaEvent(new BattleAreaDropEquipmentEvent
            {
                Area = BattleStuff.LockArea!,
                EquipmentId = BattleMetas.Instance.EquipmentList[0].ResId,
                Pos = new Vector2d(x, 6f),
            });
        }

        Frames(2);
        // Ordered by drop, the earlier of the two overlapping names stays and the later gives way.
        Assert.Equal([true, false, true], Shown<EquipmentCollider>().OrderBy(item => item.Item!.DropId).Select(item => item.IsNameShown));
        PlayUntil(() => Match.CurPhase == RoundPhase.Battle);
        Frames(2);
        Assert.DoesNotContain(Shown<EquipmentCollider>(), item => item.IsNameShown);
    }

    [Fact]
    public void APieceRunsAtAnEvenPaceWhateverTheDrawnFrames()
    {
        const float stepOfAFrame = 0.3f;
        EntityPerformerCtrl piece = FirstPiece();
        List<float> speeds = [];
        int last = BattleStuff.CurrentFrame;
        for (int i = 0; i < 40; i++)
        {
            // The piece moves 0.3 only when the match has advanced a frame, so many drawn frames
            // bring no new position and must be bridged by smoothing.
            if (BattleStuff.CurrentFrame != last)
            {
                last = BattleStuff.CurrentFrame;
                piece.Entity.Trans.ChangePosition(new Vector2d(stepOfAFrame, 0f), TransformType.Move, null!);
            }

            float before = piece.RootNode.LocalPosition.X;
            // Uneven drawn frames, one long and two short in turn, would expose a pace that
            // depends on them.
            double seconds = i % 3 == 0 ? 0.025 : 0.012;
            Frames(1, seconds);
            speeds.Add((piece.RootNode.LocalPosition.X - before) / (float)seconds);
        }

        // Speed times the seconds of a match frame gives the distance per match frame, which must
        // lie within a tenth of 0.3. The first 15 frames are left out because the piece is still
        // starting to move.
        Assert.All(speeds.Skip(15), speed => Assert.InRange(speed * Match.FrameSynchr.SecondPerFrame, stepOfAFrame * 0.9f, stepOfAFrame * 1.1f));
    }

    [Fact]
    public void TheHighestAndThenTheNewestChangeOfModelIsShown()
    {
        EntityPerformerCtrl piece = FirstPiece();
        string own = piece.ModelObj!.Name;
        PerformerChangeNode[] changes =
        [
            new() { Res = "role/prefabs/h101:h101s1", Priority = 1 },
            new() { Res = "role/prefabs/h102:h102s1", Priority = 1 },
            new() { Res = "role/prefabs/h103:h103s1" },
        ];
        Array.ForEach(changes, piece.ChangePerformerRes);

        // Changes 0 and 1 share the highest priority, so the newer 1 shows first, then 0. Change 2
        // was added last but has the default priority and waits until both are reverted.
        foreach (int shown in (int[])[1, 0, 2])
        {
            Assert.EndsWith(piece.ModelObj!.Name, changes[shown].Res);
            piece.RevertPerformerRes(changes[shown]);
        }

        Assert.Equal(own, piece.ModelObj!.Name);
    }

    [Fact]
    public void AnEffectOutlivesTheModelThatItHangsOnButNotItsBoard()
    {
        EntityPerformerCtrl piece = FirstPiece();
        SceneObject effect = piece.Art.ShowEffect("Effect/level-up", 5, piece.ModelObj!.Transform)!;

        // The effect hangs below the model, so it has to be freed from it before the model goes.
        // Switching the board then ends it.
        piece.DetachModel();
        Assert.True(effect.ActiveInHierarchy);

        BattleStuff.LockPlayer = Players[1];
        Assert.False(effect.ActiveSelf);
    }

    [Fact]
    public void AKeptEffectIsBackOnItsPieceWhenTheBoardIsShownAgain()
    {
        EntityPerformerCtrl piece = FirstPiece();
        var placement = new EffectPlacement { Anchor = piece, Attached = true, AttachPos = EffectAttachPos.Head, Scale = FixedMath.One };
        EffectPlayer[] before = Shown<EffectPlayer>();
        piece.Art.CreateEffect("Effect/level-up", 0, placement, null);
        // The pieces may already carry effects, so the new one is found by what was not there
        // before.
        Transform effect = Shown<EffectPlayer>().Except(before).First().Transform;

        BattleStuff.LockPlayer = Players[1];
        BattleStuff.LockPlayer = Players[0];
        // The model may return only after some frames, and the effect must then hang on it again.
        Frames(20, 0);

        Assert.True(effect.IsChildOf(piece.ModelObj!.Transform));
    }

    [Fact]
    public void AnAurasRingGoesToNobodyElseBeforeItsClipEnds()
    {
        EntityPerformerCtrl piece = FirstPiece();
        BattleAreaArt art = piece.Art;
        PoolObjectHandle<Entity> source = piece.Entity;
        IAuraView ring = piece.ShowAura("Effect/level-up", 0, FixedMath.One, 1)!;
        // Waits until the entity is gone, after which the handle yields null although the test
        // still holds the ring.
        PlayUntil(() => source.Value == null);

        SceneObject next = art.ShowEffect("Effect/level-up", 5, art.ArtRoot)!;
        // If the new effect had received the ring's object, hiding and releasing the old ring
        // would switch it off.
        ring.Hide();
        ring.Release();

        Assert.True(next.ActiveInHierarchy);
    }

    [Fact]
    public void TheListenerGoesWhereTheCameraGoes()
    {
        FirstPiece();
        // Moves the camera's rig and not the camera itself; one frame of zero length must be
        // enough for the listener to follow.
        Camera.Main!.GetComponentInParent<BattleCamera>()!.Transform.Position += 40 * Vector3.UnitX;
        Frames(1, 0);

        Assert.Equal(Camera.Main.Transform.Position.X, AudioManager.Instance.AudioListenerNode.Position.X, tolerance: 0.1f);
    }

    [Fact]
    public void ASoundWithoutAPlaceIsHeardAtTheListener()
    {
        const string Sound = "Sound/UI:chessmove";
        EntityPerformerCtrl piece = FirstPiece();
        Camera.Main!.GetComponentInParent<BattleCamera>()!.Transform.Position += 80 * Vector3.UnitX;
        Frames(1, 0);
        // Sounds still playing from the match could otherwise influence whether a new one starts.
        AudioManager.Instance.StopAllSound();

        // The piece is now too far from the listener, so its sound is refused with 0. Without a
        // performer there is no distance and the sound plays.
        Assert.Equal(0u, piece.Art.PlaySound(Sound, piece));
        Assert.NotEqual(0u, piece.Art.PlaySound(Sound, performer: null));
    }

    [Fact]
    public void AKeptEffectFacesRelativeToItsNodeAlsoAfterTheBoardWasHidden()
    {
        EntityPerformerCtrl piece = FirstPiece();
        var placement = new EffectPlacement { Anchor = piece, Attached = true, AttachPos = EffectAttachPos.Head, Scale = FixedMath.One };
        EffectPlayer[] before = Shown<EffectPlayer>();
        IEffectObject kept = piece.Art.CreateEffect("Effect/level-up", 0, placement, null)!;
        Transform effect = Shown<EffectPlayer>().Except(before).First().Transform;
        piece.Model!.Transform.LocalRotation = Quaternion.Euler(0, 40, 0);

        kept.SetFacing(0);
        // The model is turned by 40 degrees, yet the local angle for facing 0 is 90. The turn of
        // the node is thus not worked into it, and a hidden and reshown board must keep that
        // value.
        Assert.Equal(90, effect.LocalEulerAngles.Y, tolerance: 0.1f);

        BattleStuff.LockPlayer = Players[1];
        BattleStuff.LockPlayer = Players[0];
        Frames(20, 0);
        Assert.Equal(90, effect.LocalEulerAngles.Y, tolerance: 0.1f);
    }

    /// <summary>
    /// Starts the match itself, so a test that calls this must not call Play. It returns the first
    /// unit on the watched board once one exists, after some frames of zero length in which its
    /// model can appear.
    /// </summary>
    private static EntityPerformerCtrl FirstPiece()
    {
        Play(BotMatch.Create(2, 7));
        PlayUntil(() => BattleStuff.LockArea!.UnitList.Count > 0);

        // A bot might move or sell it.
        Players.ForEach(player => player.IsComputer = false);
        Frames(20, 0);
        return BattleStuff.LockArea!.UnitList[0].Entity.PerformerCtrl;
    }

    /// <summary>
    /// Writes each notice into a list shared by all listeners, so the order between them can be
    /// compared, for example "M1 +board 2 after 1".
    /// </summary>
    private sealed class Listener(string name, List<string> heard) : IBattleLockMonitor
    {
        public void OnLockPlayer(BattlePlayer player) => heard.Add($"{name} +{player.ID}");

        public void OnUnlockPlayer(BattlePlayer player) => heard.Add($"{name} -{player.ID}");

        public void OnLockArea(BattleArea area, BattleArea? lastArea) => heard.Add($"{name} +board {area.Id} after {lastArea?.Id}");

        public void OnUnlockArea(BattleArea area, BattleArea? targetArea) => heard.Add($"{name} -board {area.Id} for {targetArea?.Id}");
    }
}
