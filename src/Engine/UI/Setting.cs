namespace Vexmoor.Engine;

/// <summary>For setters that do nothing when they are given what they already hold.</summary>
internal static class Setting
{
    public static bool Change<T>(ref T setting, T value)
    {
        if (EqualityComparer<T>.Default.Equals(setting, value))
        {
            return false;
        }

        setting = value;
        return true;
    }
}
