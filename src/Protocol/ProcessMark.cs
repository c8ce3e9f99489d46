using System.ComponentModel;
using System.Diagnostics;

namespace Vexmoor.Protocol;

/// <summary>How a process signs a file. Process ids are used again, so the name goes with the id.</summary>
internal static class ProcessMark
{
    public static string Own
    {
        get
        {
            using var process = Process.GetCurrentProcess();
            return Of(process);
        }
    }

    /// <summary>A mark outlasts a power cut, so its id may now belong to any program, even one that nobody else may look at.</summary>
    public static bool IsAlive(string mark)
    {
        if (!int.TryParse(mark.Split('-')[0], out int id))
        {
            return false;
        }

        try
        {
            using var process = Process.GetProcessById(id);
            return Of(process) == mark && !process.HasExited && !IsZombie(id);
        }
        catch (Exception error) when (error
            is ArgumentException or InvalidOperationException or Win32Exception or IOException or UnauthorizedAccessException)
        {
            return false;
        }
    }

    private static string Of(Process process) => $"{process.Id}-{process.ProcessName}";

    /// <summary>It has ended, but its parent has not collected it. In a container without an init process that lasts for good.</summary>
    private static bool IsZombie(int id) =>
        OperatingSystem.IsLinux() && File.ReadAllText($"/proc/{id}/status").Contains("\nState:\tZ", StringComparison.Ordinal);
}
