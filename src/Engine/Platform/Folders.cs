namespace Vexmoor.Engine;

/// <summary>Where the application keeps its files. The two that are written to are made when they are asked for.</summary>
public static class Folders
{
    /// <summary>Names another folder for the player's files, for a second player on one machine.</summary>
    public const string HomeVariable = "VEXMOOR_HOME";

    /// <summary>The player's files, which outlast the run.</summary>
    public static string Persistent
    {
        get => Directory.CreateDirectory(field ??= DefaultHome()).FullName;
        set;
    }

    /// <summary>Files that may be deleted between runs.</summary>
    public static string Cache => Directory.CreateDirectory(Path.Combine(Persistent, "Cache")).FullName;

    /// <summary>For the pictures that the player shares: in their folder, until <see cref="UseOwnPictures"/>.</summary>
    public static string Pictures
    {
        get => field ?? Path.Combine(Persistent, "Pictures");
        private set;
    }

    /// <summary>What came with the application; it is only read.</summary>
    public static string ApplicationData => Assets.ContentFolder;

    private static string? ChosenHome => Environment.GetEnvironmentVariable(HomeVariable) is { Length: > 0 } chosen ? chosen : null;

    /// <summary>Puts shared pictures where the system keeps the person's own, unless the player's folder was chosen.</summary>
    public static void UseOwnPictures()
    {
        string own = Environment.GetFolderPath(Environment.SpecialFolder.MyPictures, Environment.SpecialFolderOption.DoNotVerify);
        if (ChosenHome == null && own != "")
        {
            Pictures = Path.Combine(own, "Vexmoor");
        }
    }

    private static string DefaultHome()
    {
        string data = Environment
            .GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify);
        return ChosenHome ?? Path.Combine(data, "Vexmoor");
    }
}
