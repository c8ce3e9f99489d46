/*
 * Lets a test put a table or a settings file where a resource update would, and has the running
 * services read it. Each way in ends in the Download for raw bytes, which encodes, writes,
 * notifies and reloads in that order.
 */
using Google.Protobuf;

namespace Vexmoor.Client.Tests;

/// <summary>A test that may replace tables and settings as a resource update does.</summary>
public abstract class ConfigTest : ClientTest
{
    protected static CfgDataMgr Tables => CfgDataMgr.Instance;

    public override void Dispose()
    {
        // The holders outlive the test.
        if (Directory.Exists(ResUtility.DataPath))
        {
            Directory.Delete(ResUtility.DataPath, recursive: true);
        }

        ResUtility.NotifyResUpdate();
        base.Dispose();
    }

    protected static void Download(IMessage table) =>
        Download(TableFile.All.Single(file => file.Parser == table.Descriptor.Parser).Path, table.ToByteArray());

    protected static void Download(string path, byte[] bytes)
    {
        // Encodes the caller's array in place, so it no longer holds the plain bytes afterwards.
        ResUtility.XorEncode(bytes);
        SafeFile.Write(ResUtility.DataPath + path, bytes);
        ResUtility.NotifyResUpdate();
        Tables.Reload();
    }

    protected static void DownloadSettings(string json) =>
        Download("Config/global/GlobalConfig.bin", Scramble.Running(System.Text.Encoding.UTF8.GetBytes(json)));
}
