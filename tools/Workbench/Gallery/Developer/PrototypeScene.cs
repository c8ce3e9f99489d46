/*
 * Plays the prototype through its BattleManager. Open brings in the template and steps one frame
 * of no length, after which the chosen state's method runs; the later stages begin with Ready and
 * then wait for the round to get there.
 */
namespace Vexmoor.Workbench;

/// <summary>The first form of the game. Each state plays its round a stage further.</summary>
public sealed class PrototypeScene : GalleryScene
{
    /// <summary>
    /// The wait may take 70 seconds, so a check of all scenes opens only Ready, the first state.
    /// </summary>
    protected internal override bool IsSlowToCheck => true;

    private static BattleManager Game => BattleManager.Instance!;

    public void Ready()
    {
        Game.CmdCreatBattle();
        Game.CreatFakeEnemey();
        ChessTableControl table = Game.ChessTables[0];
        for (int i = 0; i < 4; i++)
        {
            Game.SelfCreatNewChessman($"h00{i + 1}s1");
        }

        for (int i = 0; i < 3; i++)
        {
            // Slots 0 to 2 go to the cells (2, 1), (3, 2) and (4, 1); slot 3 is left alone.
            table.ChangeChessPos(table.Warehouse[i].Data, table.Field[2 + i, 1 + i % 2].Data);
        }

        FrameLoop.Advance(0.5);
    }

    public void Fight()
    {
        PlayUntil(BattleRoundState.Fight);
        FrameLoop.Advance(3);
    }

    public void Settlement() => PlayUntil(BattleRoundState.Over);

    protected internal override void Open()
    {
        Assets.Load<Template>("Developer/Prototype")!.Instantiate();
        FrameLoop.Step(0);
    }

    private void PlayUntil(BattleRoundState stage)
    {
        Ready();
        Driver.WaitUntil(() => Game.RoundState == stage, seconds: 70);
    }
}
