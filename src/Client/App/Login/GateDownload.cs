using System.Collections;
using System.Text.Json;

namespace Vexmoor.Client;

/// <summary>
/// Fetches one of the small files that lead to the servers. It keeps a copy of the last good one, counts failures, and asks the
/// player after seven in a row; once they choose to go on, the copy may stand in for the next download that fails.
/// </summary>
internal sealed class GateDownload
{
    private const string Folder = "gatesvr";
    private const int SilentRetries = 6;

    private static readonly JsonSerializerOptions Json = new() { IncludeFields = true };
    private static readonly HttpClient Http = new() { Timeout = TimeSpan.FromSeconds(5), MaxResponseContentBufferSize = 1 << 20 };

    private string _server = "";
    private string _path = "";
    private int _failures;
    private bool _mayUseCopy;

    /// <summary>None when the last download failed.</summary>
    public byte[]? Bytes { get; private set; }

    /// <summary>A server answered the last request, if only with an error.</summary>
    public bool WasAnswered { get; private set; }

    /// <summary>None for a missing or damaged file.</summary>
    public static T? Parse<T>(byte[]? json)
        where T : class
    {
        try
        {
            return json == null ? null : JsonSerializer.Deserialize<T>(new MemoryStream(json), Json);
        }
        catch (JsonException)
        {
            return null;
        }
    }

    /// <summary>Asks one of the content servers, drawn at random. It takes at least a frame.</summary>
    public IEnumerator Fetch(string fileName)
    {
        if (!DesktopHost.ServerStart.IsCompleted)
        {
            yield return new TaskOperation(DesktopHost.ServerStart);
        }

        IReadOnlyList<string> servers = CdnConfig.DefaultCdns;
        _server = servers.Count == 0 ? "" : servers[EngineRandom.Range(0, servers.Count)];
        _path = $"{Folder}/{fileName}";
        string address = $"{_server}/{_path}";
        Task<(bool, byte[]?)> request = Task.Run(() => Get(address));
        yield return new TaskOperation(request);
        (WasAnswered, Bytes) = request.Result;
    }

    public void KeepCopy()
    {
        if (Bytes?.ToArray() is not { } scrambled)
        {
            return;
        }

        _failures = 0;
        ResUtility.XorEncode(scrambled);
        try
        {
            Utility.SafeWriteAllBytes(ResUtility.LocalizedDataPath + _path, scrambled);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"No copy of '{_path}' is kept. {error.Message}");
        }
    }

    /// <summary>The kept copy, else the built-in one, else none.</summary>
    public byte[]? ReadCopy() =>
        ResUtility.ReadAssestBytesExt(_path, bRepSuf: false) ?? ResUtility.ReadResourcesBytes(Path.ChangeExtension(_path, null));

    /// <summary>The copy, once for every time that the player chose to go on.</summary>
    public byte[]? TakeCopy()
    {
        byte[]? copy = _mayUseCopy ? ReadCopy() : null;
        _mayUseCopy = false;
        return copy;
    }

    public void Fail(Action retry)
    {
        PlatformBridge.Instance.SetDownloadFileFailed($"{_server}/{_path}");
        if (_failures++ < SilentRetries)
        {
            retry();
            return;
        }

        UIPopupDialog.Open2(Localization.GetText("Login_11"), Localization.GetText("Login_12"), Localization.GetText("NetExp_1"),
            Localization.GetText("NetExp_2"), button => OnAnswer(button, retry),
            _server == "" ? Localization.GetText("Login_NoServer") : Localization.GetText("Login_NoAnswer", _server.Split("//")[^1]));
    }

    private static async Task<(bool WasAnswered, byte[]? Bytes)> Get(string address)
    {
        if (!Uri.TryCreate(address, UriKind.Absolute, out Uri? uri) || uri.Scheme is not ("http" or "https"))
        {
            return (false, null);
        }

        try
        {
            using HttpResponseMessage response = await Http.GetAsync(uri);
            return (true, response.IsSuccessStatusCode ? await response.Content.ReadAsByteArrayAsync() : null);
        }
        catch (Exception error) when (error is HttpRequestException or OperationCanceledException)
        {
            return (false, null);
        }
    }

    private void OnAnswer(ButtonType button, Action retry)
    {
        if (button == ButtonType.Button2)
        {
            AppUtil.ForceExit();
            return;
        }

        _failures = 0;
        _mayUseCopy = true;
        retry();
    }
}
