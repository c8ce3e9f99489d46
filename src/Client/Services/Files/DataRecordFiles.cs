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

    public string ReadText(string key)
    {
        try
        {
            return ResUtility.ReadChecked(key, Decode) ?? "";
        }
        catch (Exception fault) when (fault is JsonException or ArgumentException or IOException or UnauthorizedAccessException)
        {
            Log.Error($"The packaged {key} is damaged, so its settings stay as they are. Install the game again. {fault.Message}");
            return "";
        }
    }

    private static string Decode(byte[] file)
    {
        // Skipping the whole value throws unless it is well-formed.
        var reader = new Utf8JsonReader(Utility.SelfXorCrypt(file));
        if (!reader.Read() || reader.TokenType != JsonTokenType.StartObject)
            throw new JsonException("The file holds no object.");
        reader.Skip();
        return Utility.StrictUtf8.GetString(file);
    }
}
