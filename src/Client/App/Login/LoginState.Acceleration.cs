/*
 * Covers the two login stages that can replace the hall's address with a faster one. The first
 * downloads a configuration into NetworkProbeMgr, whose TagInited flag spares later passes the
 * download. The second resolves the original host and lets NetworkProbeMgr look for a better
 * address. Both are optional: without a configuration or a resolved host the login still goes on.
 */
using System.Collections;
using System.Text;

namespace Vexmoor.Client;

public sealed partial class LoginState
{
    private const string AccelerationFile = "accelerate.txt";

    private readonly GateDownload _accelerationDownload = new();

    /// <summary>
    /// Sends one version of the application to another hall, if the content server says so in a line "version:host:port". It is no
    /// stage of the usual login.
    /// </summary>
    public IEnumerator IosGetRedirectUrlFromCdn()
    {
        var download = new GateDownload();
        yield return download.Fetch("ios_redirect.txt");
        // The limit of two keeps the port with the host: "1.2:host:80" gives "1.2" and "host:80".
        // A failed download gives an empty text, hence one field and no match, and the login goes
        // on unchanged.
        string[] fields = Encoding.UTF8.GetString(download.Bytes ?? []).Split(':', 2, StringSplitOptions.TrimEntries);
        if (fields is [var version, var address] && version == AppUtil.GetAppVersionFull())
        {
            Hall.InitSvrAddrInfo(address, bOriginal: true);
        }

        DoLogin();
    }

    private void GetAcceleration()
    {
        Prompt("Login_41", " 1");
        if (NetworkProbeMgr.Instance.TagInited || CdnConfig.DefaultCdns.Count == 0)
        {
            CompleteAcceleration();
        }
        else
        {
            RunStage(DownloadAcceleration());
        }
    }

    private IEnumerator DownloadAcceleration()
    {
        yield return _accelerationDownload.Fetch(AccelerationFile);
        // After an error answer the kept copy may be read at once. Without an answer it is used
        // only if the player chose to go on.
        byte[]? json = _accelerationDownload.Bytes
            ?? (_accelerationDownload.WasAnswered ? _accelerationDownload.ReadCopy() : _accelerationDownload.TakeCopy());
        AccelerateConfig? config = GateDownload.Parse<AccelerateConfig>(json);
        // An answer without a usable configuration is no failure; the stage then completes and
        // leaves AccCfg as it was.
        if (config == null && !_accelerationDownload.WasAnswered)
        {
            _accelerationDownload.Fail(DoLogin);
            yield break;
        }

        if (config != null)
        {
            NetworkProbeMgr.Instance.AccCfg = config;
            // Writes only freshly downloaded bytes; when the configuration came from the copy,
            // Bytes is null and nothing is written.
            _accelerationDownload.KeepCopy();
        }

        NetworkProbeMgr.Instance.TagInited = true;
        CompleteAcceleration();
    }

    private void CompleteAcceleration()
    {
        Prompt("Login_42", " 1");
        Complete(eLoginStage.GetAccAddr);
    }

    private void SelectBetterAddress()
    {
        Hall.Network.CheckConnectFailed();
        if (Hall.TagUseYunCeng)
        {
            Complete(eLoginStage.SelectBetterAddr);
        }
        else
        {
            RunStage(ProbeAddresses());
        }
    }

    private IEnumerator ProbeAddresses()
    {
        Task<string?> lookUp = NetworkUtil.Resolve(Hall.OriginalSvrAddr, TimeSpan.FromSeconds(TcpNetwork.TimeOut));
        // Polls the task, so that frames go on during the look-up. No host means that the original
        // address stays.
        yield return Wait.Until(() => lookUp.IsCompleted);
        if (lookUp.Result is { } host)
        {
            NetworkProbeMgr.Instance.GetBetterAddress(host, new UrlPort(Hall.OriginalSvr).Port, OnAddressProbe);
        }
        else
        {
            Complete(eLoginStage.SelectBetterAddr);
        }
    }

    private void OnAddressProbe(string ip, int port)
    {
        // The address must be set before Complete, which starts the next stage at once.
        Hall.InitSvrAddrInfo($"{ip}:{port}", bOriginal: false);
        Complete(eLoginStage.SelectBetterAddr);
    }
}
