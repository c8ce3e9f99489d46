using System.Text;

namespace Vexmoor.Simulation;

/// <summary>The settings files of a built content folder, for runs without a client.</summary>
public sealed class FolderRecordFiles(string folder) : IRecordFiles
{
    public event Action Updated
    {
        add { }
        remove { }
    }

    /// <summary>Makes the battle records and the battle configuration come from this folder from now on.</summary>
    public static void Use(string folder)
    {
        BattleServices.Records = new FolderRecordFiles(folder);
        BattleMetas.DestroyInstance();
        BattleConfig.DestroyInstance();
    }

    public string ReadText(string key)
    {
        string path = Path.Combine(folder, key);
        return File.Exists(path) ? Encoding.UTF8.GetString(Scramble.Running(File.ReadAllBytes(path))) : "";
    }
}
