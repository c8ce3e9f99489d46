namespace Vexmoor.Engine;

/// <summary>A system that the game may run on.</summary>
public enum RuntimePlatform
{
    Windows,
    MacOS,
    Linux,
    Android,
    IOS,
}
