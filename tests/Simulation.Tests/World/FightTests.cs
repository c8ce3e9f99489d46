/*
 * Plays rounds of a real match up to a chosen phase and checks what the fight leaves behind. The
 * constructor stops in the first preparation, where a test may still place pieces or change
 * records; BeginFight or RunTo then starts the fight, Fell decides who loses, and a later RunTo
 * settles the result. Times are counted in frames of 75 ms.
 */
using static Vexmoor.Simulation.BattleAreaState;
using static Vexmoor.Simulation.Tests.TestMatch;

namespace Vexmoor.Simulation.Tests;

/// <summary>A fight on the first player's board, from placing the opponent to clearing up.</summary>
public sealed class FightTests : IDisposable
{
    /// <summary>
    /// The 30 seconds bound a fight that nobody wins, which the draw with survivors and the count
    /// of 400 failed frames rely on.
    /// </summary>
    private readonly TestMatch _match = new(rules: mode => (mode.MaxBattleTimeSec, mode.InitLevel) = (30, 4));

    public FightTests() => _match.RunTo(1, RoundPhase.Prepare);

    private BattlePlayer Host => _match.First;

    private BattlePlayer Guest => _match.Players[1];

    private BattleArea Area => Host.BattleArea;

    public void Dispose() => _match.Dispose();

    [Fact]
    public void TheGuestStandsMirroredAndIsGoneWithEverythingElseNextRound()
    {
        OnBoard(Host, 2, 1, Card(101));
        OnBoard(Guest, 0, 0, Card(102));
        _match.RunTo(1, RoundPhase.BattleStart);
        PoolObjectHandle<Entity> own = Area.GetChessman(1, 2, 1).Entity;
        ComTransform guest = Area.GetChessman(2, 0, 0).Entity.Value.Trans;
        // The guest's cell (0, 0) has its centre at (0.5, 0.5), which becomes (7.5, 7.5) on a
        // board 8 cells wide and deep.
        Assert.Equal((Vec(7.5, 7.5), 6_283_184 - 1_570_796), (guest.Pos, guest.Angle));

        _match.RunTo(2, RoundPhase.Prepare);
        Assert.Null(own.Value);
        Assert.Null(Area.GetCampChessmanData(2));
        // The 65 entities are one for each of the 64 cells and one for the host's own piece, back
        // at the centre of cell (2, 1). A guest that was left behind would raise the count.
        Assert.Equal((Vec(2.5, 1.5), 65), (Assert.Single(Area.UnitList).Entity.Trans.Pos, Area.EntityMgr.EntityList.Count));
    }

    [Fact]
    public void AFightEndsTwoSecondsAfterOneSideIsGoneAndWaitsForTheOthers()
    {
        // Two seconds are 27 frames, as 26 make only 1950 ms. The revival after 20 frames comes
        // before that and cancels the first countdown, so the second fall at frame 21 starts a new
        // one and the fight is over at 48. The other board falls at 61 and is over at 88, and only
        // then does this one finish.
        BeginFight(ownPieces: 1, guestPieces: 1);
        List<(BattleAreaState, int)> states = [];
        Area.StateChangeCallback += (_, state) => states.Add((state, Area.CurrentFrame - Area.RunStartFrame));
        Fell(Area, 2);
        _match.Advance(20);
        Area.UnitList[1].Revive(Fix(1));
        _match.Advance();
        Fell(Area, 2);
        _match.Advance(40);
        Fell(Guest.BattleArea, 2);
        _match.Advance(40);

        Assert.Equal([(FightOver, 21 + 27), (Finish, 61 + 27)], states);
    }

    [Theory]
    [InlineData(false, false, WINTYPE.WINTYPE_DRAW, 0)]
    [InlineData(true, true, WINTYPE.WINTYPE_DRAW, 0)]
    [InlineData(false, true, WINTYPE.WINTYPE_WIN, 0)]
    [InlineData(true, false, WINTYPE.WINTYPE_FAIL, 12)]
    public void SurvivorsTakeAShareOfTheHealthThatTheLoserHadAtTheStart(bool ownFall, bool guestsFall, WINTYPE result, int damage)
    {
        // The two guests cost 12 because their share of 0.05 is taken from the 73 health that the
        // host had when the fight began. The drop to 20 comes after the start, so a share of the
        // current health would give a smaller number.
        ResMetaChessmanUnit guest = Card(106).Res.ChessmanUnitRes;
        guest.PlayerDecHpRadio = Fix(0.05);
        guest.PlayerDecHp = 2;
        Host.Hp = 73;
        BeginFight(ownPieces: 1, guestPieces: 2);
        Host.Hp = 20;
        // No piece has camp 0, so Fell with 0 does nothing and that side survives. If both do, the
        // time limit ends the fight as a draw.
        Fell(Area, ownFall ? 1u : 0);
        Fell(Area, guestsFall ? 2u : 0);
        _match.RunTo(2, RoundPhase.RoundStart);

        Assert.Equal((result, damage, 20 - damage), (Area.ResultParam.Result, Area.ResultParam.DecHp, Host.Hp));
    }

    /// <summary>
    /// Without the identity the two guests would cost 2 health. A change of -1 leaves 1, and -9 is
    /// cut to the 2 there are, so the health stays at 100.
    /// </summary>
    [Theory]
    [InlineData(-1, 1, 99)]
    [InlineData(-9, 2, 100)]
    public void IdentitiesActiveAtTheStartLowerTheDamageButNeverHeal(int change, int reduced, int health)
    {
        IdentityRes identity = BattleMetas.Instance.GetIdentityRes(RareIdentity);
        identity.IdentityState = IdentityState.InHand;
        identity.Effects =
            [Typed<IdentityEffectRes>(new IeChangeChessmanPlayerMeta { DecHpAttrParam = AttrParam.Add1, PlayerDecHpValue = Fix(change) })];
        InHand(Host, 0, Card(101));
        BeginFight(ownPieces: 0, guestPieces: 2);
        // The card that brings the identity leaves the hand after the fight has begun, yet the
        // reduction must still apply.
        Assert.True(Host.ChessmanHandToStore(0));
        _match.RunTo(2, RoundPhase.RoundStart);

        Assert.Equal((reduced, health), (Area.ResultParam.ReduceHp, Host.Hp));
    }

    [Fact]
    public void EquipmentActsFromTheStartOfTheFightOnBothBoards()
    {
        BattleMetas.Instance.GetEquipmentRes(A).Attrs = [new() { Attr = AttrType.Armor, ChgParam = AttrParam.Add1, ChgVal = Fix(4) }];
        OnBoard(Host, 0, 0, Card(101, 1, A, B, A));
        _match.RunTo(1, RoundPhase.BattleStart);
        // Armour is still 0 when the pieces are in place but the fight has not begun; two pieces
        // of A at 4 each then give 8. The host's piece also stands as a guest on the other board,
        // so each board must show it.
        Assert.Equal(0, Area.UnitList[0].ArmorAttr.Value);

        _match.RunTo(1, RoundPhase.Battle);
        Assert.All(_match.Context.BattleAreaList, area =>
            Assert.Equal((Fix(8), 3), (area.UnitList[0].ArmorAttr.Value, area.UnitList[0].EquipList.Count)));
    }

    [Fact]
    public void ABoardWhoseFramesFailStillEndsItsFight()
    {
        BeginFight(ownPieces: 1, guestPieces: 1);
        FrameUpdatorNode broken = Area.AddFrameUpdate(FrameUpdatePriority.Pre, () => throw new InvalidOperationException());
        _match.RunTo(2, RoundPhase.RoundStart);
        broken.Removed = true;

        // The callback throws in each frame of the fight, so the limit of 30,000 ms at 75 ms a
        // frame gives 400 entries. RemoveAll counts them and takes them out of the log in one
        // step.
        Assert.Equal(400, _match.Log.Entries.RemoveAll(entry => entry.Type == LogType.Exception));
    }

    /// <summary>
    /// FindAll makes a list of its own, so the loop does not depend on what a death does to
    /// UnitList.
    /// </summary>
    private static void Fell(BattleArea area, uint camp) =>
        area.UnitList.FindAll(unit => unit.Entity.CampId == camp).ForEach(unit => unit.GoDie(DeathReason.Logic, null));

    // The pieces stand far apart and cannot walk, so only the test decides who falls.
    private void BeginFight(int ownPieces, int guestPieces)
    {
        // The change is made on the record that cards of this kind share, so it must come before
        // the pieces are placed.
        Card(106).Res.ChessmanUnitRes.Movable = false;
        for (int x = 0; x < ownPieces + guestPieces; x++)
        {
            OnBoard(x < ownPieces ? Host : Guest, x, 0, Card(106));
        }

        _match.RunTo(1, RoundPhase.Battle);
    }
}
