namespace Vexmoor.Engine;

/// <summary>What the sounds of one bus share. Levels are decibels.</summary>
public sealed record SoundBus
{
    public string Name { get; init; } = "";

    public float Level { get; init; }

    public int AtOnce { get; init; } = 8;

    /// <summary>Music is what gets ducked, and does not count among the effects.</summary>
    public bool IsMusic { get; init; }

    public bool IsSpeech { get; init; }

    /// <summary>The least that a sound of this bus lowers the music.</summary>
    public float Duck { get; init; }

    /// <summary>How much this bus is lowered while somebody speaks.</summary>
    public float UnderSpeech { get; init; }

    public float GainVary { get; init; }

    /// <summary>The share to which a sound may be placed to one side.</summary>
    public float MaxPan { get; init; }
}

/// <summary>How one sound is played, whoever plays it.</summary>
public sealed record SoundRules
{
    public SoundBus Bus { get; init; } = new();

    public int Priority { get; init; }

    /// <summary>Range of the playing speed in per cent, up and down.</summary>
    public float Vary { get; init; }

    /// <summary>Decibels by which it lowers the music.</summary>
    public float Duck { get; init; }

    public int AtOnce { get; init; } = 3;

    /// <summary>Least seconds between two starts.</summary>
    public float Gap { get; init; } = 0.045f;

    /// <summary>Counts towards a crowd.</summary>
    public bool IsBlow { get; init; }

    public bool IsLeftOutInCrowds { get; init; }

    /// <summary>Goes on where it was last stopped.</summary>
    public bool Resumes { get; init; }

    /// <summary>The frames at which it begins, in turn.</summary>
    public int[] Entries { get; init; } = [0];

    /// <summary>The second at which the main stroke falls, for pictures to meet.</summary>
    public float Accent { get; init; }
}
