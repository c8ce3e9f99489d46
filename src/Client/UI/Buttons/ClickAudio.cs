namespace Vexmoor.Client;

/// <summary>The sound of a click on its object. A control without one has the plain click.</summary>
public sealed class ClickAudio : Component, IPointerClickHandler
{
    /// <summary>A sound's key, or its path with the name after the last slash.</summary>
    [Names(AudioManager.ClipNames)]
    public string AudioName = "Sound/UI/click";

    public float Volume = 1;

    public void OnPointerClick(PointerEvent pointer) => Play();

    internal void Play() => UISounds.PlayForPress(AudioManager.ToKey(AudioName), Volume);
}
