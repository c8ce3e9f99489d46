namespace Vexmoor.Client;

/// <summary>What the <see cref="ResManager"/> reports to the login.</summary>
public enum eResUpdateState
{
    Free,
    Checking,
    Downloading,

    /// <summary>The stage is done.</summary>
    Finish,

    /// <summary>A check got no usable answer.</summary>
    CheckTimeOut,
    CheckApk,
    CheckApkSuccess,
    CheckApkFailed,
    InstallApk,

    /// <summary>Neither content server gave a usable resource list.</summary>
    ListFileFailed,

    /// <summary>The server has gone back to the packaged resources.</summary>
    NeedExtract,

    /// <summary>The server names another hall address, which comes with the report.</summary>
    NewAddress,

    /// <summary>Bundles have changed. They wait until the logout state has closed the old ones.</summary>
    Logout,

    /// <summary>The hall's line was down when a check was due.</summary>
    Disconnect,
}
