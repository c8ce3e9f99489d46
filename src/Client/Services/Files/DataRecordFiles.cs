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
        {
            return;
        }

        BattleServices.Records = new DataRecordFiles();
        BattleMetas.DestroyInstance();
        BattleConfig.DestroyInstance();
    }

    public string ReadText(string key) => ResUtility.ReadChecked(key, Decode) ?? "";

    private static string Decode(byte[] file)
    {
        var reader = new Utf8JsonReader(Utility.SelfXorCrypt(file));
        if (!reader.Read() || reader.TokenType != JsonTokenType.StartObject)
        {
            throw new JsonException("The file holds no object.");
        }

        // Reading to the end throws at anything malformed; an escape is checked only when its text is taken.
        while (reader.Read())
        {
            _ = reader.ValueIsEscaped ? reader.GetString() : null;
        }

        return Utility.StrictUtf8.GetString(file);
    }
}
