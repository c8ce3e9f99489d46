/*
 * Builds the rows of a developer's panel that starts local matches, changes a running one and
 * switches the language. Init hands each row an action; pressing its button runs that action with
 * the row's text. Match cheats go through AddCheat, which checks at each press that a match is
 * running, that it is not a network match and that a player is shown. The parsing helpers throw
 * FormatException or OverflowException on bad text, which AddButton turns into a tip with the
 * row's example.
 */
namespace Vexmoor.Client;

/// <summary>Starts matches without a server and cheats in them. A match that others play too is never changed.</summary>
public sealed class BattleDebugPanel : DebugPanel
{
    private const int MostPlayers = 8;

    public static void CreateDebugPanel() => Assets.Load<Template>("Debug/TestDataView")?.Instantiate();

    public static void DestoryDebugPanel() => Latest.IfAlive()?.SceneObject.Destroy();

    public override void Init()
    {
        AddButton("进入离线战斗", "8", text => LocalMatches.StartOffline(PlayerCount(text)));
        AddButton("进入乱斗模式", "3", text => LocalMatches.StartSpecial(ModeEntry(text)));
        AddButton("2V2V2V2战斗", "8|9", StartTeamMatch);
        // The context cannot be null here, since AddCheat has just checked it. A text that is no
        // number throws at the first player, before any health is set.
        AddCheat("所有人血量", "100", (_, text) =>
            BattleStuff.BattleContext!.PlayerMgr.PlayerList.ForEach(player => player.SetHp(int.Parse(text))));
        AddCheat("商店棋子(离线)", "101100|202100|303100|506100", (player, text) =>
            player.GuideRefreshShopCards([.. Ids(text).Select(ShopCard)]));
        AddCheat("创建装备(离线)", string.Join('|', Enumerable.Range(1, 19)), (player, text) => player.SetEquips([.. Ids(text)]));
        AddCheat("金币(离线)", "100", (player, text) => player.SetGold(int.Parse(text)));
        AddCheat("生命值(离线)", "100", (player, text) => player.SetHp(int.Parse(text)));
        AddCheat("发起投降(离线)", "", (player, _) => player.DoGiveUp(isAgree: true));
        AddButton("语言切换", "0", text => SetLanguage(Math.Clamp(int.Parse(text), 0, Languages.Count - 1)));
        // Steps to the next language and wraps after the last. A current language that is not in
        // the list gives -1, so the first one follows.
        AddButton("语言切换(自动)", "", _ =>
            SetLanguage((Languages.IndexOf(Localization.Instance.CurrentLanguageType) + 1) % Languages.Count));
        // Flips the pause, so a second press resumes the fight.
        AddCheat("战斗暂停", "", (_, _) => BattleStuff.FrameSynchr!.IsPaused ^= true);
    }

    private static List<SystemLanguage> Languages => [.. Localization.Instance.GetSupportLanguages().Select(entry => entry.Language)];

    private static IEnumerable<uint> Ids(string text) => text.Split('|').Select(uint.Parse);

    private static int PlayerCount(string text) => int.Parse(text) is >= 1 and <= MostPlayers and int count
        ? count
        : throw new FormatException("No such number of players.");

    /// <summary>
    /// Parsing as ushort limits the entry to 0 to 65535; 70000 throws OverflowException and is
    /// answered with the example.
    /// </summary>
    private static int ModeEntry(string text) => ushort.Parse(text);

    private static void StartTeamMatch(string text)
    {
        string[] numbers = text.Split('|');
        // With "8" alone the second part becomes "", which ModeEntry refuses, so no match starts
        // on half an input.
        LocalMatches.StartTeam(PlayerCount(numbers[0]), ModeEntry(numbers.ElementAtOrDefault(1) ?? ""));
    }

    private static ChessmanCardData ShopCard(uint entityId, int position) => new()
    {
        Res = ChessmanCardResManager.Instance.GetResByEntityId(entityId) ?? throw new FormatException("No such piece."),
        PosX = position,
    };

    private static void SetLanguage(int position)
    {
        Localization.Instance.SetLanguage(Languages[position]);
        PlatformBridge.Instance.SetServiceLanguage(Localization.Instance.CurrentLanguageSimple);
    }

    /// <summary>The action gets the player whose board is shown.</summary>
    private void AddCheat(string label, string example, Action<BattlePlayer, string> action) => AddButton(label, example, text =>
    {
        if (BattleStuff.BattleContext is { IsNetworkMatch: false } && BattleStuff.LockPlayer is { } player)
        {
            action(player, text);
        }
        else
        {
            UIPopupTips.Show(Localization.GetText("Developer_LocalOnly"));
        }
    });
}
