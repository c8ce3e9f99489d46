namespace Vexmoor.Client;

/// <summary>How one character model is shown and heard. The model's template holds it.</summary>
public sealed class ActorConfigData
{
    /// <summary>From level 1 up; the first entry is also the model's base scale.</summary>
    public List<ActorLvlConfig> LvlConfig = [new(), new(), new()];

    /// <summary>A screen lifts the model by this, times its scale.</summary>
    public float UiHeightOffset;

    public List<ActorVoiceCfg> ShowUpVoices = [];
    public List<ActorVoiceCfg> WinVoices = [];

    /// <summary>The sixth character of a long first part ("h001s2"), else the digit of a later part like "c2" or "t3", else 0.</summary>
    public static int GetLvlByModelName(ReadOnlySpan<char> name)
    {
        bool isFirst = true;
        foreach (Range range in name.Split('_'))
        {
            ReadOnlySpan<char> part = name[range];
            if (isFirst && part.Length >= 6)
            {
                return part[5] - '0';
            }

            if (!isFirst && part is ['c' or 't', char digit])
            {
                return digit - '0';
            }

            isFirst = false;
        }
        return 0;
    }

    /// <summary>A clip chosen by weight among those that exist in the current language; empty when there is none.</summary>
    /// <param name="randomVal">Not negative. A match derives it without advancing its random source.</param>
    public static string GetRandomAudio(List<ActorVoiceCfg> voices, int randomVal) =>
        voices.Count == 0 ? "" : ChooseVoice(voices, AudioManager.Instance.GetCurrentLanguageAudioFileAppend(), randomVal);

    /// <summary>A level outside the list has the last entry.</summary>
    public ActorLvlConfig GetLvlConfig(int lvl) =>
        LvlConfig.Count == 0 ? ActorLvlConfig.Default : lvl >= 1 && lvl <= LvlConfig.Count ? LvlConfig[lvl - 1] : LvlConfig[^1];

    public string GetRandomShowUpAudio(int randomVal) => GetRandomAudio(ShowUpVoices, randomVal);

    public string GetRandomWinVoiceAudio(int randomVal) => GetRandomAudio(WinVoices, randomVal);

    internal static string ChooseVoice(List<ActorVoiceCfg> voices, string? suffix, int randomVal)
    {
        int count = 0;
        int total = 0;
        foreach (ActorVoiceCfg voice in voices)
        {
            if (!voice.CheckSupport(suffix))
            {
                continue;
            }

            count++;
            total += voice.Weight;
        }
        if (count == 0)
        {
            return "";
        }

        // Without weights all count alike.
        int rest = randomVal % (total > 0 ? total : count);
        foreach (ActorVoiceCfg voice in voices)
        {
            if (!voice.CheckSupport(suffix))
            {
                continue;
            }

            rest -= total > 0 ? voice.Weight : 1;
            if (rest < 0)
            {
                return voice.Audio;
            }
        }
        return "";
    }
}

/// <summary>A model at one level.</summary>
public sealed class ActorLvlConfig
{
    public static readonly ActorLvlConfig Default = new();

    public float SceneScale = 1f;
}
