using System.Diagnostics;

namespace Vexmoor.Protocol.Tests;

public sealed class ServerFolderTests : IDisposable
{
    private readonly DirectoryInfo _folder = Directory.CreateTempSubdirectory("vexmoor-");

    public void Dispose() => _folder.Delete(recursive: true);

    [Fact]
    public void AGameThatHasEndedIsGoneThoughItsParentNeverCollectsIt()
    {
        if (!OperatingSystem.IsLinux())
        {
            return;
        }

        // The shell starts the "game", and becomes a program that waits for no child.
        using Process parent = Process.Start(new ProcessStartInfo("sh", ["-c", "sleep 600 & echo $!; exec cat"])
        {
            RedirectStandardInput = true,
            RedirectStandardOutput = true,
        })!;
        int id = int.Parse(parent.StandardOutput.ReadLine()!);
        WaitUntil(() => Process.GetProcessById(id).ProcessName == "sleep" && Process.GetProcessById(parent.Id).ProcessName == "cat");
        File.WriteAllText(Path.Combine(_folder.CreateSubdirectory("Games").FullName, $"{id}-sleep"), "");
        var folder = new ServerFolder(_folder.FullName);
        Assert.True(folder.HasGames());

        Process.GetProcessById(id).Kill();

        WaitUntil(() => !folder.HasGames());
        parent.StandardInput.Close();
    }

    private static void WaitUntil(Func<bool> condition) => Assert.True(SpinWait.SpinUntil(condition, TimeSpan.FromMinutes(2)));
}
