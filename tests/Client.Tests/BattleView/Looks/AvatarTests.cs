/*
 * Tests the avatar that stands for a player on the board: walking, flashing, and its reaction to
 * round results. The constructor starts an idle two-player match and takes the avatar of the board
 * being watched. Tests then give orders directly or send a result through Hear, let frames pass,
 * and compare its position, clip, state and floating displays.
 */
namespace Vexmoor.Client.Tests;

using Move = CommandMoveChessPlayer.EMoveType;

public class AvatarTests : ShownMatchTest
{
    private static readonly Vector2d Near = new(7f, 1f), Far = new(1f, 1f);

    private readonly ChessPlayerPerformer _avatar;

    public AvatarTests()
    {
        Play(BotMatch.Create(2, 7, idle: true));
        _avatar = BattleStuff.LockArea!.Art.SelfChessPlayer!;
    }

    private Vector3 Place => _avatar.GetRootTransform().LocalPosition;

    private string Clip => _avatar.Model!.GetComponent<Animator>()!.CurrentState!.Name;

    [Fact]
    public void ItWalksOnWhileItsBoardIsHidden()
    {
        _avatar.ForceMoveToPos(Move.Move, Far);
        // Watching another player takes the model away, but the walk must go on so that the avatar
        // reappears where it should be.
        BattleStuff.LockPlayer = Players[1];
        Frames(20, 0.1);
        Assert.Null(_avatar.Model);

        BattleStuff.LockPlayer = Players[0];
        Assert.Equal("walk", Clip);
        // Twenty frames of 0.1 seconds at 1.5 units a second cover 3 units, from 8.75 to about
        // 5.75.
        Assert.Equal(8.75f - 2 * 1.5f, Place.X, 0.3f);
        PlayUntil(() => _avatar.GetCurState() == ChessPlayerState.Idle);
        Frames(3, 0.1);
        Assert.Equal((Far.ToVector3Xzy(), "idle"), (Place, Clip));
    }

    [Fact]
    public void AFlashEndsAWalk()
    {
        _avatar.ForceMoveToPos(Move.Move, Far);
        Frames(5, 0.1);

        _avatar.ForceMoveToPos(Move.Flash, Near);
        Frames(5, 0.1);

        Assert.Equal((Near.ToVector3Xzy(), ChessPlayerState.Idle), (Place, _avatar.GetCurState()));
    }

    [Theory]
    [InlineData(WINTYPE.WINTYPE_WIN, 50, "victory", ChessPlayerState.Idle, false)]
    [InlineData(WINTYPE.WINTYPE_DRAW, 50, "walk", ChessPlayerState.Idle, true)]
    [InlineData(WINTYPE.WINTYPE_FAIL, 0, "fail", ChessPlayerState.Death, false)]
    public void AResultDecidesWhetherItMayWalk(WINTYPE result, int hp, string clip, ChessPlayerState later, bool hasWalked)
    {
        _avatar.Player.SetHp(hp);
        Hear(result);

        // The order follows the result at once. After a win or a death it is ignored, while after
        // a draw the avatar has arrived by the end of the 2.1 seconds.
        _avatar.ForceMoveToPos(Move.Move, Near);
        Frames(6, 0.1);
        Assert.Equal(clip, Clip);
        Frames(15, 0.1);
        Assert.Equal((later, hasWalked), (_avatar.GetCurState(), Place == Near.ToVector3Xzy()));
    }

    /// <summary>
    /// Scale grows by 0.05 for each win, so 4 wins give 1.2, but 25 wins stop at 1.5 instead of
    /// reaching 2.25. The break effect appears after 5 wins and not after 4.
    /// </summary>
    [Theory]
    [InlineData(5, 1.25f, 1)]
    [InlineData(4, 1.2f, 0)]
    [InlineData(25, 1.5f, 1)]
    public void ALossEndsItsRunOfWinsAndShowsTheLostHealthForAWhile(int wins, float scale, int breaks)
    {
        _avatar.Player.RoundResultCombo = wins;
        Hear(WINTYPE.WINTYPE_DRAW);
        Assert.Equal(scale, _avatar.Scale, 1e-5f);

        _avatar.Player.RoundResultCombo = -1;
        _avatar.Player.SetHp(Match.ModeCfgBase.MaxPlayerHp / 2);
        Hear(WINTYPE.WINTYPE_FAIL);
        Assert.Empty(Shown<FloatText>());
        Frames(7, 0.1);
        // The number shown is the event's DecHp of 7, not the difference made by SetHp, and it
        // appears with a delay.
        Assert.Equal("7", Assert.Single(Shown<FloatText>()).Text[0].Value);
        Assert.Equal(29.5f, Assert.Single(Shown<ChessPlayerHud>()).SpriteHp.Size.X);
        Assert.Equal(breaks, GameObjectPoolMgr.GetPool(BattleConfig.Instance.WinComobBreakRes.Res).UsingCount);
        Frames(31, 0.1);
        Assert.Empty(Shown<ChessPlayerHud>());
    }

    private void Hear(WINTYPE result)
    {
        _avatar.HandleBattleAreaEvent(new BattleAreaResultEvent { Param = new BattleAreaResultParam { Result = result, DecHp = 7 } });
        Frames(1, 0.1);
    }
}
