/*
 * Checks that content published by the server reaches a running or restarted game, is replaced by
 * later content and goes away again. Updates are built from the packaged files: a table with
 * another LevelMax, and pictures that borrow the image of a third one. Shown reads back the level
 * and both picture sizes, which together tell whose content the game is using. Other tests cover a
 * file that cannot be loaded and records that do not fit a match.
 */
using System.Text;
using Google.Protobuf;
using Vexmoor.Server;

namespace Vexmoor.Client.Tests;

public sealed class LiveUpdateTests : LiveGameTest
{
    /// <summary>
    /// Changed and Added both receive the picture of Other, so its size is the sign that an update
    /// is in use.
    /// </summary>
    private const string Table = "Config/resbin/common.bin", Changed = "icon/candy", Added = "portrait/newcomer", Other = "portrait/troll";

    [Fact]
    public void AChangedTableAndPicturesReachTheRunningGameAreCorrectedAndGoAgain()
    {
        Game.LogIn();
        (uint, Vector2?, Vector2?) packaged = Shown();
        string listed = UIAtlasManager.Instance.Atlases.First(atlas => atlas.Mode == UIAtlasMode.Atlas).Sprites[0];
        Vector2? other = SizeOf(Other);
        // Pictures are told apart by size alone, so equal sizes would hide the change.
        Assert.NotEqual(other, SizeOf(Changed));
        Server.Publish("2.0", [TableOf(777), (ABPlatform.ChangesPath, Pictures(Changed, Added)), .. WithCopyOf(listed)]);

        // The server has dropped the game's line and taken its next login. It turns the game away from matches, and shows it the way.
        Driver.WaitUntil(() => !LiveGame.IsOnline);
        Driver.WaitUntil(() => LiveGame.IsOnline);
        HallState.Instance.ReqPvpMatch(PVPMODE.VEXMOOR);
        Driver.WaitFor("@MatchFail_NeedUpdate");
        Driver.Tap("UIPopupDialog/@Common_Yes");
        Driver.WaitUntil(() => LoginState.IsInstanceActive);
        Game.WaitUntilOnline();
        Assert.Equal(("2.0", (777u, other, other)), (ResManager.ReadResVer(), Shown()));
        // Through the atlas the new picture is a copy of the listed one, whereas Shown finds the
        // copy of Other under the same name.
        Assert.Equal(UIAtlasManager.Instance.LoadSprite(listed)!.Size, UIAtlasManager.Instance.LoadSprite(Added)!.Size);

        Game.Restart();
        Assert.Equal((777u, other, other), Shown());

        // The version stays the same but Changed is no longer included, so the game must notice
        // new content by more than its number and return to the packaged picture.
        Server.Publish("2.0", TableOf(778), (ABPlatform.ChangesPath, Pictures(Added)));
        Game.Restart();
        Assert.Equal((778u, packaged.Item2, other), Shown());

        string update = Server.WriteUpdate("3.0", TableOf(779));
        Server.WaitForContent("3.0");
        Game.Restart();
        // This update holds only a table, so the added picture is gone altogether.
        Assert.Equal((779u, packaged.Item2, null), Shown());

        // With the update's folder gone the server returns to 1.0, and the game must follow it
        // back to what was packaged.
        Directory.Delete(Path.GetDirectoryName(update)!, recursive: true);
        Server.WaitForContent("1.0");
        Game.Restart();
        Assert.Equal(("1.0", packaged), (ResManager.ReadResVer(), Shown()));
    }

    [Fact]
    public void WhoCannotLoadAFileOfTheUpdateVisitsTheTownWithoutIt_AndGetsItAtALaterLogin()
    {
        Game.LogIn();
        (uint, Vector2?, Vector2?) packaged = Shown();
        Server.Publish("2.0", TableOf(777));

        // By then the server has checked its copy for the last time.
        Driver.Pass(10);
        string served = Directory.GetFiles(Path.Combine(Server.Folder, "Update"), "common.bin.2.0", SearchOption.AllDirectories).Single();
        byte[] whole = File.ReadAllBytes(served);
        // One byte too many makes the served file differ from the one the server has checked.
        File.WriteAllBytes(served, [.. whole, 0]);
        Game.Reopen();

        Driver.WaitFor("UIPopupDialog/@Login_FileMissing");
        Driver.Tap("UIPopupDialog/@Account_NotNow");
        Game.WaitUntilOnline();
        Assert.Equal(("1.0", packaged), (ResManager.ReadResVer(), Shown()));

        // The server knows what it shows, so it may buy what the update has not changed.
        Assert.NotNull(Server.Get<GameContent>().TablesOf(Server.Read(Game.Id, player => player.Session!.Login)));

        // The file is whole again before the player asks for a match, which requires the update.
        File.WriteAllBytes(served, whole);
        HallState.Instance.ReqPvpMatch(PVPMODE.VEXMOOR);
        Driver.WaitFor("@MatchFail_NeedUpdate");
        Driver.Tap("UIPopupDialog/@Common_Yes");
        Driver.WaitUntil(() => ResManager.ReadResVer() == "2.0");
        Game.WaitUntilOnline();
        Assert.Equal(777u, Shown().LevelMax);
    }

    [Fact]
    public void AGameWithOtherRecordsThanItsMatchReadsThatTheMatchGoesOnWithoutIt_AndIsBackOnceItHasTheRightOnes()
    {
        Game.LogIn();
        (Matches matches, Seating seating) = (Server.Get<Matches>(), Server.Get<Seating>());
        // The match is opened on the server before the client's records are altered, so the next
        // login finds a running match that the client does not fit.
        Server.Change(Game.Id, player => matches.Open(seating.Arrange([new Party(PVPMODE.VEXMOOR, player.Id)])));
        string records = ResUtility.DataPath + MatchBuild.Records[0];
        SafeFile.Write(records, [1]);
        ResManager.WriteResVer("7.0");
        Game.LogInAgain();

        Driver.WaitFor("UIPopupDialog/@PvpLogin_21");
        Driver.Tap("UIPopupDialog/@Common_Ok");
        Driver.Pass(2);
        Assert.True(HallMainState.IsInstanceActive && BattleConnector.Instance.State == ConnectionState.Offline);

        // Deleting the altered copy and restoring the version undoes both changes, so this login
        // leads into the match.
        File.Delete(records);
        ResManager.WriteResVer("1.0");
        Game.LogInAgain();
        Driver.WaitUntil(() => BattleRunState.IsInstanceActive, seconds: 120);
    }

    private static (uint LevelMax, Vector2? Changed, Vector2? Added) Shown() =>
        (CfgDataMgr.Instance.CommonCfgInfo.LevelMax, SizeOf(Changed), SizeOf(Added));

    /// <summary>
    /// A missing picture gives null, which is how Shown tells "not there" from a size.
    /// </summary>
    private static Vector2? SizeOf(string sprite) => Assets.Contains(sprite, typeof(Sprite)) ? Assets.Load<Sprite>(sprite)!.Size : null;

    /// <summary>
    /// Changes one value of the packaged table, so 777, 778 and 779 each tell which update is being
    /// read.
    /// </summary>
    private static (string, byte[]) TableOf(uint levelMax)
    {
        CommonInfo table = CommonInfo.Parser.ParseFrom(Utility.ReadStreamingAssetsBytes(Table));
        table.LevelMax = levelMax;
        return (Table, table.ToByteArray());
    }

    /// <summary>The list of pictures and a bundle of them, with the new picture as a copy of that one.</summary>
    private static IEnumerable<(string, byte[])> WithCopyOf(string listed)
    {
        UIAtlas atlas = UIAtlasManager.Instance.SearchAtlas(listed)!;
        // Only the atlas's own entry is changed: the new name is put right behind the listed one,
        // so "x" becomes "x","portrait/newcomer".
        yield return Change(UIAtlasManager.ConfigBundle, item => item.Name != atlas.ABName ? [item]
            : [item with { Bytes = Encoding.UTF8.GetBytes(Encoding.UTF8.GetString(item.Bytes).Replace($"\"{listed}\"", $"\"{listed}\",\"{Added}\"")) }]);
        // The bundle must hold an item for the new name too, or the list would point to nothing.
        yield return Change(atlas.BundleOf(listed), item => item.Name == listed ? [item, item with { Name = Added }] : [item]);

        static (string, byte[]) Change(string name, Func<BundleItem, BundleItem[]> change)
        {
            // Reads the packaged bundle and keeps its path, so the result takes the place of that
            // bundle. The change returns the items that stand for each one: itself to keep it, two
            // to add one.
            string path = ABPlatform.GetBaseRelativePath() + ABPlatform.GetAbMd5Name(name);
            return (path, BundleFormat.Write([.. BundleFormat.Read(ResUtility.AppContentPath() + path).SelectMany(change)]));
        }
    }

    /// <summary>A bundle in which each name is the other picture.</summary>
    private static byte[] Pictures(params string[] names)
    {
        // The kind is compared as well as the name, since Single throws if more than one item
        // matches.
        BundleItem other = BundleFormat.Read(Path.Combine(Assets.ContentFolder, Assets.ResourcesFolder, "sprites.bundle"))
            .Single(item => item is { Name: Other, Kind: nameof(Sprite) });
        return BundleFormat.Write([.. names.Select(name => other with { Name = name })]);
    }
}
