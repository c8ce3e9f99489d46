using System.Collections;
using QRCoder;

namespace Vexmoor.Client;

public sealed partial class ShareMgr
{
    private const string GeneralPicture = "share_general";
    private const string AppIconPicture = "AppIcon";
    private const int ScreenQuality = 80;
    private const int CapturedLines = 540;

    /// <summary>The encoder lays a quiet zone of four modules round the code; one of them is kept.</summary>
    private const int TrimmedModules = 3;

    /// <summary>Where a screen puts the picture that it shares, whatever its encoding.</summary>
    public static string ImgFullCachePath => CachePath("shareTmpFile.png");

    private static string GeneralCachePath => CachePath("sharegen.png");

    /// <summary>None for no content or no pixels. The texture is the caller's.</summary>
    public static Texture2D? GenerateQRCode(string? qrcontent, int side)
    {
        if (string.IsNullOrEmpty(qrcontent) || side < 1)
        {
            return null;
        }

        using QRCodeData code = QRCodeGenerator.GenerateQrCode(qrcontent, QRCodeGenerator.ECCLevel.H);
        int modules = code.ModuleMatrix.Count - (2 * TrimmedModules);
        byte[] pixels = new byte[side * side * 4];
        Array.Fill(pixels, byte.MaxValue);
        for (int y = 0; y < side; y++)
        {
            BitArray row = code.ModuleMatrix[TrimmedModules + (y * modules / side)];
            for (int x = 0; x < side; x++)
            {
                if (row[TrimmedModules + (x * modules / side)])
                {
                    pixels.AsSpan(((y * side) + x) * 4, 3).Clear();
                }
            }
        }

        var texture = new Texture2D(side, side);
        texture.SetPixels(0, 0, side, side, pixels, topDown: true);
        return texture;
    }

    /// <summary>Saves what the UI shows between two world corners, as it would be on a screen of 540 lines times the scale.</summary>
    public static void CaptureImage(Vector3 worldLb, Vector3 worldRt, string savePath, float saveScale = 1f)
    {
        UIPopupTips.Hide();
        Camera camera = UISystem.Instance.UICamera;
        var low = Vector2.Max(camera.WorldToScreenPoint(worldLb).AsVector2(), Vector2.Zero);
        var high = Vector2.Min(camera.WorldToScreenPoint(worldRt).AsVector2(), Screen.Size);
        float scale = saveScale * CapturedLines / Screen.Height;
        int Scaled(float pixels) => (int)MathF.Round(pixels * scale);

        int lines = Scaled(Screen.Height);
        var target = new RenderTexture(Screen.Width * lines / Screen.Height, lines);
        camera.RenderTo(target);
        Texture2D whole = target.ReadPixels();
        var part = new Texture2D(
            Math.Clamp(Scaled(Math.Abs((int)(high.X - low.X))), 1, whole.Width),
            Math.Clamp(Scaled(Math.Abs((int)(high.Y - low.Y))), 1, whole.Height));
        int left = Math.Min(whole.Width - part.Width, Scaled(low.X));
        int bottom = Math.Min(whole.Height - part.Height, Scaled(low.Y));
        for (int y = 0; y < part.Height; y++)
        {
            part.SetPixels(0, y, part.Width, 1, whole.Pixels.Slice((((bottom + y) * whole.Width) + left) * 4, part.Width * 4));
        }

        SafeFile.Write(savePath, part.EncodePng());
        part.Destroy();
        whole.Destroy();
        target.Destroy();
    }

    public static Texture2D? GetGeneralTexture() => UIAtlasManager.Instance.LoadTexture(GeneralPicture);

    /// <summary>Writes a built-in picture to a file; false when there is no such picture.</summary>
    public static bool CopyImageBytes(string ipath, string spath) =>
        UIAtlasManager.Instance.LoadTexture(ipath) is { } picture && Utility.SafeWriteAllBytes(spath, picture.EncodePng());

    public static bool CopyGeneralImage() => CopyImageBytes(GeneralPicture, GeneralCachePath);

    public static bool CopyAppIconImage() => CopyImageBytes(AppIconPicture, CachePath("share_appicon.png"));

    /// <summary>Shares the picture that was drawn last. Call it at the end of a frame in which the screen's buttons were hidden.</summary>
    public int ShareScreen(SharePlatform pt)
    {
        Texture2D screen = Screen.Capture();
        try
        {
            SafeFile.Write(ImgFullCachePath, screen.EncodeJpeg(ScreenQuality));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            PlatformBridge.Instance.SetWriteFileFailed(ImgFullCachePath);
            UIPopupTips.ShowLocalized("Share_1");
            return CannotShare;
        }
        finally
        {
            screen.Destroy();
        }

        return ShareImage(pt, ImgFullCachePath);
    }

    private static string CachePath(string name) => $"{ResUtility.DataPath}ImgCache/{name}";
}
