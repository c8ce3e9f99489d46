using Google.Protobuf;

namespace Vexmoor.Client.Tests;

public sealed class LiveUpdateTests : LiveGameTest
{
    private const string Table = "Config/resbin/common.bin";

    private string UpdateFolder => Path.Combine(Server.Folder, $"Public/VerRes/{AppUtil.GetAppVersion()}/android/2.0");

    [Fact]
    public void AChangedTableAndPictureReachTheRunningGameAndGoAgain()
    {
        Game.LogIn();
        UIAtlas atlas = UIAtlasManager.Instance.Atlases.First(each =>
            each.Mode == UIAtlasMode.Atlas && each.Sprites.Any(name => SizeOf(name) != SizeOf(each.Sprites[0])));
        string picture = atlas.Sprites[0];
        string other = atlas.Sprites.First(name => SizeOf(name) != SizeOf(picture));
        (uint, Vector2) Shown() => (CfgDataMgr.Instance.CommonCfgInfo.LevelMax, SizeOf(picture));
        (uint, Vector2) packaged = Shown();
        (uint, Vector2) updated = (777, SizeOf(other));

        CommonInfo table = CfgDataMgr.Instance.CommonCfgInfo.Clone();
        table.LevelMax = 777;
        string bundle = ABPlatform.GetBaseRelativePath() + ABPlatform.GetAbMd5Name(atlas.ABName);
        List<BundleItem> items = [.. BundleFormat.Read(ResUtility.AppContentPath() + bundle)];
        byte[] otherBytes = items.Single(item => item.Name == other).Bytes;
        Publish((Table, Utility.SelfXorCrypt(table.ToByteArray(), step: 1)),
            (bundle, BundleFormat.Write([.. items.Select(item => item.Name == picture ? item with { Bytes = otherBytes } : item)])));

        // The server turns away a game with old files, and the game offers the way to the new ones.
        HallState.Instance.ReqPvpMatch(PVPMODE.VEXMOOR);
        Driver.WaitFor("@MatchFail_NeedUpdate");
        Driver.Tap("UIPopupDialog/@Common_Yes");
        LogInAnew();
        Assert.Equal(("2.0", updated), (ResManager.ReadResVer(), Shown()));

        Game.Restart();
        Assert.Equal(updated, Shown());

        Directory.Delete(UpdateFolder, recursive: true);
        Game.Restart();
        Assert.Equal(("1.0", packaged), (ResManager.ReadResVer(), Shown()));
    }

    private static Vector2 SizeOf(string sprite) => UIAtlasManager.Instance.LoadSprite(sprite)!.Size;

    private void LogInAnew()
    {
        Driver.WaitUntil(() => LoginState.IsInstanceActive);
        Game.WaitUntilOnline();
    }

    private void Publish(params (string Path, byte[] Bytes)[] files)
    {
        string list = Utility.ReadStreamingAssetsText(ResUtility.FilesName);
        foreach ((string path, byte[] bytes) in files)
        {
            SafeFile.Write(Path.Combine(UpdateFolder, path + ".2.0"), bytes);
            list += $"{path}|{Utility.GetMd5(bytes).ToLowerInvariant()}|{bytes.Length}\n";
        }

        File.WriteAllText(Path.Combine(UpdateFolder, "files.txt.2.0"), list);
    }
}
