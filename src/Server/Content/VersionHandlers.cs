/*
 * Answers version questions on a line that has no account yet, so the handlers take the line and
 * the request but no player. CheckVersion sends a hash under each text's key, and GetTexts hands
 * out texts by the same keys, both from the dictionary built at construction. Download addresses
 * are built from the address on which the asker reached the server.
 */
using System.Security.Cryptography;
using Google.Protobuf;

namespace Vexmoor.Server;

/// <summary>What a game asks before it logs in: whether it must update itself or its resources, and the server's texts.</summary>
internal sealed class VersionHandlers(World world, Tables tables, Addresses addresses, GameContent content)
{
    private readonly Dictionary<string, LanguageData> _texts = tables.Get<ServerTextInfo>().Datas.ToDictionary(text => text.Key);

    [Handles(CSMsgID.REQ_VERSION_CHECK, BeforeLogin = true)]
    private CSRspVersionCheck CheckVersion(Line line, CSReqVersionCheck request)
    {
        string url = addresses.ContentUrl(line);
        var answer = new CSRspVersionCheck { ZoneCdn = url, ZoneSlaveCdn = url, ApkCdnUrl = url };
        foreach ((string key, LanguageData text) in _texts)
        {
            // The hash covers the whole serialised message, not one field of it.
            answer.LanMd5List[key] = Convert.ToHexStringLower(MD5.HashData(text.ToByteArray()));
        }

        Settings settings = world.Get<Settings>();
        if (settings.IsOutdated(request.ApkVersion))
        {
            answer.UpgradeType = settings.ForceUpdate
                ? VERSIONUPGRADETYPE.VERSIONUPGRADETYPE_FORCE
                : VERSIONUPGRADETYPE.VERSIONUPGRADETYPE_OPTIONAL;
            answer.NewApkVersion = settings.NewestVersion;
            answer.UpgradeAddress = settings.UpdatePage;
        }

        return answer;
    }

    /// <summary>
    /// The version of the content in use goes only to a game whose own version equals GameVersion;
    /// another one is told the packaged version.
    /// </summary>
    [Handles(CSMsgID.REQ_RESOURCE_VERSION_CHECK, BeforeLogin = true)]
    private CSRspResourceVersionCheck CheckResources(Line line, CSReqResourceVersionCheck request) => new()
    {
        ApkVersion = request.ApkVersion,
        ResourceVersion = request.ApkVersion == PublishedUpdates.GameVersion ? content.Version : GameContent.PackagedVersion,
        Cdn = addresses.ContentUrl(line),
        SlaveCdn = addresses.ContentUrl(line),
    };

    /// <summary>
    /// Distinct comes first because ToDictionary throws on a repeated key. An unknown key gets an
    /// entry with the key and nothing else, so each key asked for has its entry in the answer.
    /// </summary>
    [Handles(CSMsgID.REQ_GET_LANGUAGE_DATA, BeforeLogin = true)]
    private CSRspGetLanguageData GetTexts(CSReqGetLanguageData request) => new()
    {
        Datas =
        {
            request.Kyes.Distinct().ToDictionary(key => key, key => _texts.GetValueOrDefault(key) ?? new LanguageData { Key = key }),
        },
    };
}
