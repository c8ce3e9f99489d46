using System.Runtime.InteropServices;

namespace Vexmoor.Game;

/// <summary>
/// What a game reads that runs from a checkout. Somebody may build the content anew beside it, and it must go on with what it started with.
/// A build replaces files and never changes one, so it is enough to give each a second name, in a folder beside the built one.
/// </summary>
internal static partial class PlayedContent
{
    /// <summary>Written by each build at its end. A release's content has none, and nobody builds that.</summary>
    private const string Stamp = ".built";

    /// <summary>Keeps the built content for this game and the server that it starts, until the result is disposed or the process ends.</summary>
    /// <param name="isNeeded">Whether the game has to go on with the content in that folder, which an earlier one has kept.</param>
    public static IDisposable? Keep(Predicate<string> isNeeded)
    {
        string built = Assets.ContentFolder;
        if (!File.Exists(Path.Combine(built, Stamp)))
        {
            return null;
        }

        try
        {
            int number = 1;
            FileStream? held;
            while ((held = FileLock.Take($"{built}.{number}.lock")) == null)
            {
                number++;
            }

            string kept = $"{built}.{number}";
            string source = OthersOf(built).FirstOrDefault(other => CodeOf(other) == CodeOf(built) && isNeeded(other)) ?? built;
            if (TimeOf(kept) != TimeOf(source))
            {
                string fresh = $"{kept}.new";
                Delete(fresh);
                Link(source, fresh);
                Delete(kept);
                Directory.Move(fresh, kept);
            }

            Assets.ContentFolder = kept;
            return held;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            // Not every disk has second names. The game then reads what is built.
            Log.Warning($"The built content is not kept for this game: {error.Message}");
            return null;
        }
    }

    /// <summary>What games have kept of earlier builds, but not the half of one that an interrupted start has left as "content.1.new".</summary>
    private static IEnumerable<string> OthersOf(string built) =>
        Directory.GetDirectories(Path.GetDirectoryName(built)!, $"{Path.GetFileName(built)}.?")
            .Where(kept => TimeOf(kept) != TimeOf(built));

    private static DateTime TimeOf(string content) => File.GetLastWriteTimeUtc(Path.Combine(content, Stamp));

    /// <summary>The code that the content was built for. A game of other code may show nothing of it.</summary>
    private static string? CodeOf(string content) => Utility.SafeReadAllText(Path.Combine(content, ContentSource.FileName));

    private static void Delete(string folder)
    {
        if (Directory.Exists(folder))
        {
            Directory.Delete(folder, recursive: true);
        }
    }

    private static void Link(string folder, string target)
    {
        Directory.CreateDirectory(target);
        foreach (string file in Directory.GetFiles(folder))
        {
            string name = Path.Combine(target, Path.GetFileName(file));
            if (OperatingSystem.IsWindows() ? !CreateHardLink(name, file, 0) : LinkFile(file, name) != 0)
            {
                throw new IOException($"{file} gets no second name. {Marshal.GetLastPInvokeErrorMessage()}");
            }
        }

        foreach (string inner in Directory.GetDirectories(folder))
        {
            Link(inner, Path.Combine(target, Path.GetFileName(inner)));
        }
    }

    [LibraryImport("libc", EntryPoint = "link", SetLastError = true, StringMarshalling = StringMarshalling.Utf8)]
    private static partial int LinkFile(string file, string name);

    [LibraryImport("kernel32", EntryPoint = "CreateHardLinkW", SetLastError = true, StringMarshalling = StringMarshalling.Utf16)]
    [return: MarshalAs(UnmanagedType.Bool)]
    private static partial bool CreateHardLink(string name, string file, nint security);
}
