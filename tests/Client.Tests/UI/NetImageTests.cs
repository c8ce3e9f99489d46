/*
 * Checks how a picture is fetched from a list of servers, kept on disk and sized. One loopback
 * server plays both servers under the paths /a and /b, and answers each request with the next
 * entry of _answers. Tests fill that queue before calling SetCDNRes, then run frames until the
 * callback has raised _shown or the downloads have stopped.
 */
using System.Collections.Concurrent;

namespace Vexmoor.Client.Tests;

public sealed class NetImageTests : ClientTest
{
    private readonly LoopbackServer _server;
    private readonly ConcurrentQueue<byte[]> _answers = new();
    /// <summary>
    /// A field initialiser runs before the base constructor, so this object is made without
    /// anything that the constructor of ClientTest sets up.
    /// </summary>
    private readonly UINetRawImage _image = SceneObject.CreateRect("Notice").AddComponent<UINetRawImage>();
    private int _shown;

    public NetImageTests()
    {
        // With the queue empty the answer is null, which makes the request fail.
        _server = new LoopbackServer(_ => _answers.TryDequeue(out byte[]? body) ? body : null);
        CdnConfig.ResCdns = [$"{_server.Address}/a", $"{_server.Address}/b"];
    }

    private static byte[] Picture => new Texture2D(400, 200).EncodePng();

    public override void Dispose()
    {
        // The server list is static and would otherwise carry a dead address into the next test.
        CdnConfig.ResCdns = null;
        _server.Dispose();
        base.Dispose();
    }

    [Fact]
    public void AnErrorPageIsThrownAwayAndTheNextServerAsked()
    {
        _answers.Enqueue("<html>Sorry</html>"u8.ToArray());
        _answers.Enqueue(Picture);
        _image.SetMaxWidthHeight(200, 200);
        _image.SetCDNRes("news/one.png", () => _shown++);
        FramesUntil(() => _shown > 0);

        Assert.Equal(["/b/Res/NotVer/news/one.png", "/a/Res/NotVer/news/one.png"], _server.Paths);
        Assert.Equal(new Vector2(200, 100), _image.RectTransform.Size);
        Assert.True(UINetRawImage.CheckFileInLocal("news/one.png", bDown: true));

        Texture first = _image.Picture!;
        _image.SetMaxWidthHeight(0, 50, bLoad: true);
        // A limit of 0 leaves the width free, so height 50 gives width 100. The callback runs
        // again without a third request, because the file on disk is used, and the former texture
        // is destroyed.
        Assert.Equal((2, 2, false, new Vector2(100, 50)), (_shown, _server.Paths.Count, first.IsAlive, _image.RectTransform.Size));
    }

    [Fact]
    public void AfterSixFailuresItGivesUp()
    {
        _image.SetCDNRes("gone.png", () => _shown++);
        // The callback does not come after a failure, so the wait is for the downloader to fall
        // idle.
        FramesUntil(() => !FileDownloadMgr.Instance.IsBusy);

        Assert.Equal((6, 0, false), (_server.Paths.Count, _shown, File.Exists(_image.LocalPath)));
        Assert.True(_image.GetMesh().Vertices.IsEmpty);
    }

    [Theory]
    [InlineData("../files.txt")]
    [InlineData("news/../../files.txt")]
    [InlineData("..\\files.txt")]
    [InlineData("/etc/passwd")]
    [InlineData("a\0b")]
    public void ANameThatLeavesTheFolderIsRefused(string name)
    {
        // A real picture is placed outside the folder, so that a refusal cannot be mistaken for a
        // missing file.
        SafeFile.Write(ResUtility.DataPath + "files.txt", Picture);
        _image.SetCDNRes(name, () => _shown++);

        Assert.Equal((0, ""), (_shown, _image.LocalPath));
        Assert.False(UINetRawImage.CheckFileInLocal(name, bDown: true));
        Assert.Contains("leads out", Errors[0]);
    }
}
