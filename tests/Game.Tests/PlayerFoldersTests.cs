/*
 * Plays several game windows in one process and checks which account file each finds. Start takes
 * a free folder and then an account for a server, Play also creates the account file as a login
 * would, and CloseAll releases what the windows hold. The order of starts decides which window is
 * first or second, so the calls in a test cannot be rearranged.
 */
using System.Net;

namespace Vexmoor.Game.Tests;

public sealed class PlayerFoldersTests : IDisposable
{
    private static readonly Invitation Own = new(IPEndPoint.Parse("127.0.0.1:3060"), "abcdefghijkmnpqr");
    private static readonly Invitation Friends = new(IPEndPoint.Parse("192.168.0.7:3060"), "ABCDEFGHIJKMNPQR");

    private readonly string _before = Folders.Persistent;
    private readonly string _home = Directory.CreateTempSubdirectory("vexmoor-players-").FullName;
    private readonly List<IDisposable> _running = [];

    public void Dispose()
    {
        CloseAll();
        DesktopAccounts.Home = null;
        Folders.Persistent = _before;
        Directory.Delete(_home, recursive: true);
    }

    [Fact]
    public void AFriendsServerKnowsThePlayerAgainWhicheverWindowJoinsIt()
    {
        string own = Play(Own);
        string joined = Play(Friends);
        CloseAll();

        // The only window now is the first, yet it finds the account that the second one made.
        Assert.Equal(joined, Play(Friends));
        // That account is held, so another window at the same time must get a different one.
        Assert.NotEqual(joined, Play(Friends));
        CloseAll();

        Assert.Equal(joined, Play(Friends));
        CloseAll();

        Assert.Equal((own, joined), (Play(Own), Play(Friends)));
    }

    [Fact]
    public void WhoStartsTheGameTwiceByMistakeFindsTheAccountOfTheSecondWindow()
    {
        // This window never logs in and so leaves no account; later a single window must still
        // find the other's.
        Start(Own);
        string account = Play(Own);
        CloseAll();
        Assert.Equal(account, Play(Own));
    }

    [Fact]
    public void NoFurtherWindowPutsANewAccountBeforeThePlayers()
    {
        Start(Friends);
        string account = Play(Own);
        // Ends only the first window, whose folder and account are the first two entries. CloseAll
        // disposes them once more, which they must bear.
        _running[..2].ForEach(held => held.Dispose());
        string[] further = [Play(Own), Play(Own)];
        CloseAll();
        // The freed first folder may go to a further window, but the player's older account still
        // comes first.
        Assert.Equal([account, .. further], [Play(Own), Play(Own), Play(Own)]);
    }

    [Fact]
    public void EachWindowPrefersTheAccountThatItsFolderHas()
    {
        string[] accounts = [Play(Friends), Play(Friends)];
        CloseAll();
        Start(Own);
        // The first folder is occupied, so these windows use the second and the third. The second
        // folder has accounts[1] and keeps to it, which leaves accounts[0] for the third.
        Assert.Equal([accounts[1], accounts[0]], [Play(Friends), Play(Friends)]);
    }

    /// <summary>What a new process does until its login screen waits.</summary>
    private void Start(Invitation server)
    {
        // The folder is static, so each start sets it back to the common home before it takes its
        // own.
        Folders.Persistent = _home;
        _running.Add(PlayerFolders.TakeFree());
        _running.Add(PlayerFolders.TakeAccount(server));
    }

    /// <summary>Also logs in, and gives the account.</summary>
    private string Play(Invitation server)
    {
        Start(server);
        string account = DesktopAccounts.FileOf(server, channel: 1);
        File.WriteAllText(account, "");
        return account;
    }

    private void CloseAll()
    {
        _running.ForEach(held => held.Dispose());
        _running.Clear();
    }
}
