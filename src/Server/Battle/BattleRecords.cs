using System.Text;
using Vexmoor.Simulation;

namespace Vexmoor.Server;

/// <summary>The battle records in force, with which the server and all its games compute each match.</summary>
public sealed class BattleRecords(GameContent content) : IRecordFiles
{
    private readonly string _mark = MatchBuild.MarkOf(content.Build);

    event Action IRecordFiles.Updated
    {
        add { }
        remove { }
    }

    /// <summary>
    /// Makes this thread's matches use them. What it has read stays from one server to the next if the records are the same.
    /// </summary>
    public void Use()
    {
        if (BattleServices.Records is BattleRecords present && present._mark == _mark)
        {
            return;
        }

        BattleServices.Records = this;
        BattleMetas.DestroyInstance();
        BattleConfig.DestroyInstance();
    }

    public string ReadText(string key) => Encoding.UTF8.GetString(Scramble.Running([.. content.ReadRecord(key) ?? []]));
}
