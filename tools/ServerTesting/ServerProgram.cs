using System.Diagnostics;

namespace Vexmoor.ServerTesting;

/// <summary>
/// The server as a process of its own on free loopback ports, with the machine's clock and a file that waits for the disk.
/// </summary>
public sealed class ServerProgram : IDisposable
{
    private readonly ServerFolder _folder;

    public ServerProgram(string folder, params string[] options)
    {
        _folder = new ServerFolder(folder);
        Process = Process.Start(
            new ProcessStartInfo("dotnet", [typeof(ServerHost).Assembly.Location, "--folder", folder, "--port", "0", .. options])
        {
            RedirectStandardInput = true,
            RedirectStandardOutput = true,
            RedirectStandardError = true,
        })!;
    }

    public Process Process { get; }

    /// <summary>Waits until it listens. If it ends first, this throws what it said.</summary>
    public Invitation WaitForInvitation()
    {
        do
        {
            if (_folder.ReadRunning() is { } running)
            {
                return running.Invitation;
            }
        }
        while (!Process.WaitForExit(5));

        throw new ScriptException(Process.StandardError.ReadToEnd());
    }

    /// <summary>Kills it, without a chance to save anything.</summary>
    public void Dispose()
    {
        Process.Kill();
        Process.WaitForExit();
        Process.Dispose();
    }
}
