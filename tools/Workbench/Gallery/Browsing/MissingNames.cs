namespace Vexmoor.Workbench;

/// <summary>Turns a missing text key, sprite or link, which the game only warns of, into an error until it is disposed.</summary>
public sealed class MissingNames : IDisposable
{
    public MissingNames()
    {
        Missing.Forget();
        Missing.Reported += Log.Error;
    }

    public void Dispose() => Missing.Reported -= Log.Error;
}
