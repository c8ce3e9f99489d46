namespace Vexmoor.Client;

/// <summary>Makes the listener follow its object, most often the camera.</summary>
public sealed class AudioListenerCtrl : Component, IUpdate
{
    public void Update()
    {
        if (AudioManager.HasInstance && AudioManager.Instance.AudioListenerNode is { IsAlive: true } listener)
        {
            (listener.Position, listener.Rotation) = (Transform.Position, Transform.Rotation);
        }
    }
}
