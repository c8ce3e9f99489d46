namespace Vexmoor.Workbench;

/// <summary>What happens to a walk from outside: to its window, its clock and its connection, and by the hand of others.</summary>
internal sealed class Mishaps(Dice dice, LiveGame game)
{
    /// <summary>Takes back the offer of a new version, which holds up every login.</summary>
    public const string NoUpdate = "server set NewestVersion \"\"";

    private static readonly string[] Sizes = ["1334x750", "1920x1080", "2400x1080", "1024x768", "1280x1024", "3440x1440", "480x270"];

    public static string[] Company => ["join Bob 12", "join Cleo 3"];

    /// <summary>None, most of the time.</summary>
    public string[]? Next()
    {
        if (game.HasQuit)
        {
            return ["reopen"];
        }

        if (!game.Server.IsRunning)
        {
            return dice.OneIn(12) ? End() : null;
        }

        if (game.IsDelayed)
        {
            return dice.OneIn(15) ? [Cut()] : null;
        }

        return dice.Below(1000) switch
        {
            < 8 => [$"resize {dice.OneOf(Sizes)}", "pass 0.1"],
            < 13 => [$"language {dice.OneOf("en", "zh")}", "pass 0.1"],
            < 17 => [$"days {dice.OneOf("0.02", "0.5", "1", "1", "3", "7", "40")}"],
            < 22 => [Cut()],
            < 32 => [$"delay {dice.OneOf(1, 2, 4, 7, 12, 30)}"],
            < 33 => [dice.OneOf("reopen", "stop-server")],
            < 40 when LiveGame.IsOnline => [FromTheOperator()],
            < 52 when LiveGame.IsOnline => FromAPlayer(dice.OneOf("Bob", "Cleo")),
            _ => null,
        };
    }

    /// <summary>Now and then a short delay, so that the next steps come between a request and its answer.</summary>
    public string[] BeforeAPress() => !game.IsDelayed && game.Server.IsRunning && dice.OneIn(25) ? ["delay 1.2"] : [];

    /// <summary>Something that a page may have to show while it is open.</summary>
    public string News() => dice.Below(3) switch
    {
        0 => FromTheOperator(),
        1 => FromAPlayer(dice.OneOf("Bob", "Cleo"))[0],
        _ => $"give {dice.OneOf("candy", "donuts", "fair-ticket", "wooden-chest", "fox-trial", "task-card", "stars", "coins")} 3",
    };

    /// <summary>Brings back a server that is down.</summary>
    public string[] End() => game.Server.IsRunning ? [] : ["start-server"];

    private string Cut() =>
        $"cut {dice.OneOf<string>(BattleState.IsInstanceActive ? ["battle", "battle", "hall"] : ["hall", "hall", "chat"])}";

    private string FromTheOperator() => "server " + dice.OneOf(
        $"mail {game.Id} Hello \"Have fun\" \"100 candy\" wooden-chest fox-trial",
        $"mail {game.Id} \"A letter with a rather long title and nothing in it\" Nothing",
        "notice News \"The fair is in town\" +3d",
        "popup welcome.jpg +1d",
        "marquee \"Back soon\" +1m 20",
        $"rating {game.Id} {dice.Below(3000)}",
        $"mute {game.Id} +10m",
        $"set NewestVersion \"{dice.OneOf("9.0.0", "", "", "")}\"",
        $"set {dice.OneOf("PhoneBinding", "AgeLimit", "NewPlayerMode", "Payment")} {dice.OneOf("true", "false")}");

    private string[] FromAPlayer(string name)
    {
        string[] requests = dice.Below(8) switch
        {
            0 => [$"REQ_FOLLOW_PLAYER {{'Id':'{game.Id}'}}"],
            1 => [$"REQ_UNFOLLOW_PLAYER {{'Id':'{game.Id}'}}"],
            2 => ["REQ_WORLD_CHAT \"{'Content':'Hello <b>all {x}'}\""],
            3 => [$"REQ_CHAT {{'ReceiverId':'{game.Id}','Content':'{new string('W', 1 + dice.Below(40))}'}}"],
            4 => ["REQ_TEAM_GAME {'Mode':'MELEE'}", $"REQ_INVITE_JOIN_TEAM {{'Ids':['{game.Id}'],'Mode':'MELEE'}}"],
            5 => ["REQ_TEAM_GAME {'Mode':'VEXMOOR'}", "REQ_WORLD_INVITE {'Content':'Come!'}"],
            6 => [$"REQ_JOIN_TEAM {{'TeamId':{TeamManager.Instance.TeamInfo.TeamId}}}", "REQ_TEAM_READY {'IsReady':true}"],
            _ => ["REQ_LEAVE_TEAM"],
        };
        return [.. requests.Select(request => $"as {name} {request}")];
    }
}
