using System.Text;
using Vexmoor.Simulation;

namespace Vexmoor.Server;

/// <summary>The records with which every match of this server is computed: here, and in the games that it lets in.</summary>
public sealed class BattleRecords(ServerOptions options) : IRecordFiles
{
    private readonly string _mark = MatchBuild.VersionOf("", record => ReadPackaged(options, record));

    event Action IRecordFiles.Updated
    {
        add { }
        remove { }
    }

    /// <summary>
    /// Makes the matches of this thread use them. Records are kept from one server of a process to the next if they are the same.
    /// </summary>
    public void Use()
    {
        if (BattleServices.Records is BattleRecords { _mark: var present } && present == _mark)
        {
            return;
        }

        BattleServices.Records = this;
        BattleMetas.DestroyInstance();
        BattleConfig.DestroyInstance();
    }

    public string ReadText(string key) => Encoding.UTF8.GetString(Scramble.Running(ReadPackaged(options, key) ?? []));

    private static byte[]? ReadPackaged(ServerOptions options, string record)
    {
        string path = Path.Combine(options.ContentFolder, record);
        return File.Exists(path) ? File.ReadAllBytes(path) : null;
    }
}
