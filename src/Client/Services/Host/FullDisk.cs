namespace Vexmoor.Client;

/// <summary>The usual reason why neither an account nor the server on this machine can be written to.</summary>
internal static class FullDisk
{
    private const long NeededBytes = 1 << 20;

    /// <summary>False, without a word, when the disk with the player's folder has room.</summary>
    public static bool Tell()
    {
        string folder = Folders.Persistent;
        if (DiskRoom.FreeBytes(folder) >= NeededBytes)
        {
            return false;
        }

        UIPopupDialog.Open1(
            Localization.GetText("Common_Prompt"), Localization.GetText("Host_DiskFull"), Localization.GetText("Common_Ok"), msg2: folder);
        return true;
    }
}
