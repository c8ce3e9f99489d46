namespace Vexmoor.Client;

/// <summary>One sound, from the call that asked for it until it ends or is stopped.</summary>
internal sealed class AudioHandle
{
    public uint HandleId;
    public double StartTime;
    public float ClipLength;
    public float Volume;
    public bool Loop;

    /// <summary>What a looping sound follows.</summary>
    public Transform? PosNode;

    /// <summary>Set while the sound waits for its clip.</summary>
    public EngineResHandle? ResHandle;

    public AudioSource Source = null!;

    public double FinishTime => StartTime + ClipLength;
}
