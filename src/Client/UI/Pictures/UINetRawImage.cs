namespace Vexmoor.Client;

/// <summary>Shows a picture of the content servers: from its local copy, which is downloaded first if need be.</summary>
public sealed class UINetRawImage : RawImage
{
    private const int LargestSide = 4096;

    /// <summary>The picture's path on the content server.</summary>
    public string CDNRes = "";

    /// <summary>Whether the file is scrambled.</summary>
    public bool IsXOR;

    /// <summary>0 is no limit.</summary>
    public int MaxWidth;

    /// <inheritdoc cref="MaxWidth"/>
    public int MaxHeight;

    /// <summary>Fills the widget, cut to its shape, in place of giving it the picture's size.</summary>
    public bool Covers;

    /// <summary>Called whenever the picture has been shown.</summary>
    public Action? CallBack;

    private int _retryCnt = 6;
    private Texture2D? _loaded;

    /// <summary>Empty without a name, and for one that leads out of the pictures' folder.</summary>
    public string LocalPath => LocalPathOf(CDNRes);

    /// <summary>With <paramref name="bDown"/> a missing copy is fetched, without anybody being told when it is there.</summary>
    public static bool CheckFileInLocal(string res, bool bDown)
    {
        string path = LocalPathOf(res);
        if (path == "")
        {
            return false;
        }

        bool exists = new FileInfo(path) is { Exists: true, Length: > 0 };
        if (!exists && bDown)
        {
            Download(CdnConfig.MasterCdn(CdnConfig.ResCdns), res, callback: null);
        }

        return exists;
    }

    public void SetCDNRes(string? res, Action? callBack = null)
    {
        if (string.IsNullOrEmpty(res))
        {
            return;
        }

        (CDNRes, CallBack) = (res, callBack);
        LoadRes();
    }

    public void SetMaxWidthHeight(int mW, int mH, bool bLoad = false)
    {
        (MaxWidth, MaxHeight) = (mW, mH);
        if (bLoad)
        {
            LoadRes();
        }
    }

    public void LoadRes()
    {
        if (LocalPath is not { Length: > 0 } path)
        {
            return;
        }

        if (ReadPicture(path) is not { } picture)
        {
            RequestDownload();
            return;
        }

        _loaded?.DestroyNow();
        Picture = _loaded = picture;
        if (!Covers)
        {
            RectTransform.Size = Fit(new Vector2(picture.Width, picture.Height), MaxWidth, MaxHeight);
        }

        Guarded.Call(CallBack);
    }

    internal static Vector2 Fit(Vector2 size, int maxWidth, int maxHeight) =>
        size * MathF.Min(1, MathF.Min(maxWidth > 0 ? maxWidth / size.X : 1, maxHeight > 0 ? maxHeight / size.Y : 1));

    protected override void OnCreate()
    {
        if (_loaded == null)
        {
            LoadRes();
        }
    }

    protected override void OnDestroy() => _loaded?.DestroyNow();

    // Without a picture a raw image would be a white box.
    protected override void BuildMesh(UIMesh mesh, Rect rect)
    {
        if (Covers && Picture is { IsAlive: true } picture)
        {
            Vector2 shown = rect.Size / new Vector2(picture.Width, picture.Height);
            shown /= MathF.Max(shown.X, shown.Y);
            mesh.AddQuad(rect, Color, new Rect((Vector2.One - shown) / 2, shown), UIVertex.Picture);
        }
        else if (Picture is { IsAlive: true })
        {
            base.BuildMesh(mesh, rect);
        }
    }

    private static string LocalPathOf(string name) =>
        name == "" ? "" : Utility.ResolveWithin(FileDownloadMgr.Instance.BaseSavePath + FileDownloadMgr.NotVerFolder, name) ?? "";

    private static void Download(string server, string name, Action<NotiData>? callback) =>
        FileDownloadMgr.Instance.AddEvent(new ThreadEvent
        {
            Key = NotiConst.UPDATE_DOWNLOAD,
            evParams = [server + FileDownloadMgr.VirtualRes + FileDownloadMgr.NotVerFolder + name, LocalPathOf(name)],
            Callback = callback,
        });

    /// <summary>A copy that is no picture, such as an error page, or one of absurd size is deleted.</summary>
    private Texture2D? ReadPicture(string path)
    {
        if (ResUtility.ReadAssestBytesExt(FileDownloadMgr.NotVerFolder + CDNRes, IsXOR, false) is not { Length: > 0 } bytes)
        {
            return null;
        }

        if (Texture2D.SizeOf(bytes) is ( <= LargestSide, <= LargestSide) && Texture2D.FromImage(bytes) is { } picture)
        {
            return picture;
        }

        Guarded.Call(File.Delete, path);
        return null;
    }

    private void RequestDownload()
    {
        if (--_retryCnt >= 0)
        {
            Download(CdnConfig.GetCdnRepeat(CdnConfig.ResCdns, _retryCnt), CDNRes, OnDownloaded);
        }
    }

    private void OnDownloaded(NotiData news)
    {
        if (IsAlive && news.evName == NotiConst.UPDATE_FINISH_ONE && LocalPath.Equals(news.evParam))
        {
            LoadRes();
        }
        else if (IsAlive && news.evName == NotiConst.UPDATE_ERROR)
        {
            RequestDownload();
        }
    }
}
