/*
 * Acts on the server and on its other players. Game and Companions stand for what only a script
 * with a server has, and throw a message for the user where it is missing. Join puts scripted
 * players into _others, and SendAs needs one from there to send a request in that name. The static
 * helpers turn words into values and refuse those that do not fit.
 */
using Google.Protobuf;

namespace Vexmoor.Workbench;

// The commands that reach past the screen, to the server and its other players.
public sealed partial class DriveScript
{
    private readonly Dictionary<string, ScriptedPlayer> _others = [];

    private LiveGame Game => game ?? throw new UsageException("With --scene or --join, the script has no server of its own.");

    private Companions Companions => companions ?? throw new UsageException("Only the first game of a script with a server has others beside it.");

    /// <summary>
    /// A missing word counts as 1, so 'give candy' gives one. The upper limit also keeps the casts
    /// to int in the table of verbs from overflowing.
    /// </summary>
    private static uint Count(string[] words, int index) => index >= words.Length ? 1
        : uint.TryParse(words[index], out uint count) && count <= 1_000_000 ? count
        : throw new UsageException($"'{words[index]}' is no whole number up to a million.");

    private static LineKind LineNamed(string name) => name switch
    {
        "hall" => LineKind.Hall,
        "chat" => LineKind.Chat,
        "battle" => LineKind.Battle,
        _ => throw new UsageException(Spelling.Unknown("line", name, ["hall", "chat", "battle"])),
    };

    /// <summary>
    /// The quotes were lost when the line was split, so each word gets them again; otherwise a name
    /// with a space would reach the console as two words.
    /// </summary>
    private void AtServer(string[] words) => output.WriteLine(Game.Command(string.Join(' ', words.Select(word => $"\"{word}\""))));

    /// <summary>
    /// Seconds serves here as a reader of numbers that are not negative, fractions included. More
    /// than 3660 days are cut to that.
    /// </summary>
    private void PassDays(string[] words) => Game.MoveClock(TimeSpan.FromDays(Math.Min(Seconds(words, 0), 3660)));

    /// <summary>Every other thing to wear is left to be bought or tried, and so is the pass. Some come twice, to be sold.</summary>
    private void BecomeRich() => Game.SwitchAccount("Croesus", level: 20, player =>
    {
        foreach ((int index, ItemData item) in Game.Server.Tables.Get<ItemInfo>().Datas.Index())
        {
            // The first arm that fits decides. What reaches the last one goes by its place in the
            // table: index 4 gets two, 6 gets one, 5 and 7 get none.
            player.Grant(item.Id, item.Type switch
            {
                ITEMTYPE.MONEY or ITEMTYPE.DIAMOND or ITEMTYPE.PASSPORT_COIN => 90_000u,
                ITEMTYPE.ADVANCED_PASSPORT or ITEMTYPE.PLAYER_EXP => 0,
                ITEMTYPE.BATTLE_STAR => 500,
                _ when item.CanMultiply => 12,
                _ => (index % 4) switch { 0 => 2u, 2 => 1, _ => 0 },
            });
        }
    });

    private void Join(string name, uint level)
    {
        _others[name] = Game.Server.Join(name, level);
        output.WriteLine($"{name} is {_others[name].Id}.");
    }

    /// <summary>Prints the answer, and the notices that the player has got since their last request.</summary>
    private void SendAs(string[] words)
    {
        ScriptedPlayer player = _others.GetValueOrDefault(words[0]) ?? throw new UsageException($"Write 'join {words[0]}' first.");
        // Enum.TryParse accepts numbers and ids of other kinds of message too, so the id must also
        // be among the registered requests.
        CSMsgID[] requests = [.. MessageRegistry.Ids.Where(id => MessageRegistry.TypeOf(id) == CSTcpMsgType.Request)];
        if (!Enum.TryParse(words[1], ignoreCase: true, out CSMsgID id) || !requests.Contains(id))
        {
            throw new UsageException(Spelling.Unknown("request", words[1], requests.Select(known => $"{known}")));
        }

        // A player whose line to the hall has closed logs in again first, so a script can go on
        // with them without another 'join'.
        if (player.Hall.IsClosed)
        {
            player.LogIn();
        }

        output.WriteLine(player.Hall.Request(RequestOf(id, words.ElementAtOrDefault(2) ?? "{}")));
        // Notices are cleared once printed, so the next 'as' shows only newer ones. The pause
        // after it gives this game time to show what the request changed.
        player.Hall.Notices.ForEach(notice => output.WriteLine($"  {notice.Ntf}"));
        player.Hall.Notices.Clear();
        driver.Pass(driver.SettleSeconds);
    }

    private static CSTcpMsg RequestOf(CSMsgID id, string json)
    {
        // An id without a body field makes a bare message, and the JSON is not read then. Single
        // quotes stand for double ones, which the splitting of the line removes: {'Content':'Hi'}
        // is parsed as {"Content":"Hi"}.
        try
        {
            return MessageRegistry.FieldOf(id) is { } body
                ? Requests.Of(body.MessageType.Parser.ParseJson(json.Replace('\'', '"')))
                : new(id);
        }
        catch (Exception error) when (error is InvalidJsonException or InvalidProtocolBufferException)
        {
            // Turned into a UsageException because IsFailure does not know the parser's
            // exceptions, which would end the tool in place of the line.
            throw new UsageException($"That is no body for {id}: {error.Message}");
        }
    }
}
