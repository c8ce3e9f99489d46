using System.Net;

namespace Vexmoor.Game.Tests;

public sealed class PlayerFoldersTests : IDisposable
{
    private static readonly Invitation Own = new(IPEndPoint.Parse("127.0.0.1:3060"), "abcdefghijkmnpqr");
    private static readonly Invitation Friends = new(IPEndPoint.Parse("192.168.0.7:3060"), "ABCDEFGHIJKMNPQR");

    private readonly string _before = Folders.Persistent;
    private readonly string _home = Directory.CreateTempSubdirectory("vexmoor-players-").FullName;
    private readonly List<IDisposable?> _running = [];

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
        string own = LogIn(Open(), Own);
        string joined = LogIn(Open(), Friends);
        Assert.NotEqual(own, LogIn(Open(), Own));
        CloseAll();

        Assert.Equal(joined, LogIn(Open(), Friends));
        Assert.NotEqual(joined, LogIn(Open(), Friends));
        CloseAll();

        Assert.Equal(joined, LogIn(Open(), Friends));
        CloseAll();

        Assert.Equal(own, LogIn(Open(), Own));
        Assert.Equal(joined, LogIn(Open(), Friends));
    }

    [Fact]
    public void WhoStartsTheGameTwiceByMistakeFindsTheAccountOfTheSecondWindow()
    {
        Open();
        string account = LogIn(Open(), Own);
        CloseAll();
        Assert.Equal(account, LogIn(Open(), Own));
        CloseAll();

        (string first, string second) = (Open(), Open());
        Assert.NotEqual(account, LogIn(first, Own));
        Assert.Equal(account, LogIn(second, Own));
    }

    /// <summary>What a process does at its start. Gives its folder.</summary>
    private string Open()
    {
        Folders.Persistent = _home;
        _running.Add(PlayerFolders.TakeFree());
        Invitation.RemoveFrom(Folders.Persistent);
        return Folders.Persistent;
    }

    /// <summary>What it does once it knows the server. Gives the account.</summary>
    private string LogIn(string folder, Invitation server)
    {
        Folders.Persistent = folder;
        _running.Add(PlayerFolders.TakeAccount(server));
        server.WriteTo(folder);
        string account = DesktopAccounts.FileOf(server, channel: 1);
        File.WriteAllText(account, "");
        return account;
    }

    private void CloseAll()
    {
        _running.ForEach(held => held?.Dispose());
        _running.Clear();
    }
}
