namespace Vexmoor.Client;

/// <summary>Plays the sounds of windows and buttons, which come from no place in the scene.</summary>
internal static class UISounds
{
    public static void Play(string key, float volume = 1) => AudioManager.Instance?.PlaySound(key, volume, AudioGroupType.Effect);
}
