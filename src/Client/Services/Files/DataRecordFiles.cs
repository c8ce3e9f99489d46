using System.Text.Json;

namespace Vexmoor.Client;

/// <summary>Gives the settings records their JSON from the data files, so that downloads and updates reach them.</summary>
internal sealed class DataRecordFiles : IRecordFiles
{
    public event Action Updated
    {
        add => ResUtility.ResUpdateCallback += value;
        remove => ResUtility.ResUpdateCallback -= value;
    }

    /// <summary>Battle records that came from elsewhere are read anew.</summary>
    public static void Use()
    {
        if (BattleServices.Records is DataRecordFiles)
            return;
        BattleServices.Records = new DataRecordFiles();
        BattleMetas.DestroyInstance();
        BattleConfig.DestroyInstance();
    }

    public string ReadText(string key) => ResUtility.ReadChecked(key, Decode) ?? "";

    private static string Decode(byte[] file)
    {
        // Skipping the whole value throws unless it is well-formed.
        var reader = new Utf8JsonReader(Utility.SelfXorCrypt(file));
        reader.Read();
        reader.Skip();
        return Utility.StrictUtf8.GetString(file);
    }
}
