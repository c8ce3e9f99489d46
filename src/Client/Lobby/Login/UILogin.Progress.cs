using System.Globalization;

namespace Vexmoor.Client;

public sealed partial class UILogin
{
    private const float MegabytesPerByte = 1f / (1 << 20);

    public SceneObject ObjProcess = null!;
    public SceneObject ObjImgProcess = null!;
    public SceneObject ObjImgAni = null!;
    public Image ImgProcess = null!;
    public Text TxtProcess = null!;

    public void ShowProcess(bool bShow)
    {
        ObjProcess.SetActive(bShow);
        ObjImgProcess.SetActive(bShow);
        ObjImgAni.SetActive(bShow);
        if (!bShow)
        {
            ImgProcess.FillAmount = 0f;
        }
    }

    /// <summary>A line without bar and animation. An iPhone shows it only with <paramref name="bIos"/>.</summary>
    /// <param name="key">Of its text, which follows the language.</param>
    /// <param name="suffix">Written after it; such a line keeps its language.</param>
    public void ShowLoginPrompt(string key, bool bIos = false, string suffix = "")
    {
        ObjProcess.SetActive(true);
        ObjImgProcess.SetActive(false);
        ObjImgAni.SetActive(false);
        TxtProcess.Key = OperatingSystem.IsIOS() && !bIos ? "" : key;
        if (suffix != "" && TxtProcess.Key != "")
        {
            TxtProcess.Value += suffix;
        }
    }

    public void OnReadyToMain(float process, string? text)
    {
        ShowProcess(true);
        ImgProcess.FillAmount = process;
        TxtProcess.Value = text ?? "";
    }

    public void OnResourceExtract(long total, long extract, bool finish)
    {
        ShowProcess(!finish);
        if (finish)
        {
            ShowLoginPrompt("Login_18");
        }
        else
        {
            ShowBytes("Login_17", extract, total);
        }
    }

    public void OnApkUpdate(eResUpdateState state, long total, long cur)
    {
        ShowProcess(true);
        if (state == eResUpdateState.Downloading)
        {
            ShowBytes("Login_20", cur, total);
            return;
        }

        TxtProcess.Value = state switch
        {
            eResUpdateState.Checking => Localization.GetText("Login_19"),
            eResUpdateState.CheckApk => Localization.GetText("Login_21"),
            eResUpdateState.CheckApkFailed => Localization.GetText("Login_22"),
            eResUpdateState.CheckApkSuccess => Localization.GetText("Login_23"),
            eResUpdateState.InstallApk => Localization.GetText("Login_24"),
            _ => TxtProcess.Value,
        };
    }

    public void OnResourceUpdate(eResUpdateState state, long total, long cur)
    {
        ShowProcess(true);
        switch (state)
        {
            case eResUpdateState.Checking:
                TxtProcess.Value = Localization.GetText("Login_25");
                break;
            case eResUpdateState.Downloading:
                ShowBytes("Login_27", cur, total);
                break;
            case eResUpdateState.Finish:
                RefreshVersion();
                break;
            case eResUpdateState.ListFileFailed:
                ShowLoginPrompt("Login_26", bIos: true);
                ShowLoginButton(true);
                break;
        }
    }

    private void ShowBytes(string key, long done, long total)
    {
        string pair = string.Create(CultureInfo.InvariantCulture, $"{done * MegabytesPerByte:0.##}M/{total * MegabytesPerByte:0.##}M");
        TxtProcess.Value = Localization.GetText(key, pair);
        ImgProcess.FillAmount = total < 1 ? 0f : (float)done / total;
    }
}
