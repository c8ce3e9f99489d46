namespace Vexmoor.Client;

/// <summary>Turns a tap on the own camp's boards into a command that walks the local player's avatar there.</summary>
internal sealed class AvatarTap
{
    private const double PauseSeconds = 0.2;
    private const float Margin = 0.7f;

    private double _lastMoveTime = double.NegativeInfinity;

    public void Update()
    {
        if (!Input.Primary.WentDown || !GameSettings.Instance.MoveChessClickOn || Time.Real - _lastMoveTime <= PauseSeconds)
        {
            return;
        }

        if (BattleStuff.LockArea is not { Art.SelfChessPlayer: not null } area
            || BattleStuff.HostPlayer is not { IsComputer: false } host || host.CampId != area.CampId)
        {
            return;
        }

        if (BattleState.Screens is { IsOperating: true } or { IsZoomedIn: true }
            || InputListenerManager.Instance.CurSelectObject.IfAlive()?.Name
                .StartsWith(BoardCells.NamePrefix, StringComparison.Ordinal) == false)
        {
            return;
        }

        Ray ray = BattleCamera.Instance.Cam.ScreenPointToRay(Input.Primary.Position);
        if (ray.Direction.Y < 0)
        {
            Send(host, area, ray.GetPoint(-ray.Origin.Y / ray.Direction.Y));
        }
    }

    // Beside the watched board lie the buttons, also where a team's next board begins.
    private void Send(BattlePlayer host, BattleArea watched, Vector3 groundPoint)
    {
        // A team's avatars all walk in the space of its first board.
        BattleArea first = host.Team.PlayerList[0].BattleArea;
        Vector3 corner = watched.Art.ArtRoot.Position - first.Art.ArtRoot.Position;
        var pos = Vector3.Clamp(
            groundPoint - first.Art.ArtRoot.Position,
            corner - new Vector3(Margin, 0, Margin),
            corner + new Vector3(watched.AreaWidth + Margin, 0, watched.AreaHeight + Margin));
        first.Art.ShowEffect(BattleConfig.Instance.ChessPlayerClicpMoveRes, pos);
        _lastMoveTime = Time.Real;
        CommandMoveChessPlayer command = FrameCommandHelper.CreateLockPlayerCommand<CommandMoveChessPlayer>();
        command.PlayerControlID = host.ID;
        command.Pos = new Vector2d(pos.X, pos.Z);
        UIBattleHelper.SendCommand(command, onResult: null, repeatable: true);
    }
}
