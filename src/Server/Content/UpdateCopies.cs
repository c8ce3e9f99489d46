using System.Text;

namespace Vexmoor.Server;

/// <summary>
/// The server's own copies of updates, so that the operator may change the originals at any time. Each has a folder to itself, and a small
/// file names the one in use: another takes its place in one step, whoever still reads the old one.
/// </summary>
internal sealed class UpdateCopies
{
    private readonly string _folder;
    private readonly string _stateFile;

    public UpdateCopies(string serverFolder)
    {
        _folder = Directory.CreateDirectory(Path.Combine(serverFolder, "Update")).FullName;
        _stateFile = Path.Combine(_folder, "state.txt");

        // Older servers had one copy, right in this folder, and have written no second line.
        string[] lines = File.Exists(_stateFile) ? File.ReadAllLines(_stateFile) : [];
        Used = lines is [var state, ..] ? new UpdateCopy(Path.Combine([_folder, .. lines[1..]]), state) : null;
        DeleteUnused(next: null);
    }

    /// <summary>The one in use, also by the last server on this folder. It may have been damaged since.</summary>
    public UpdateCopy? Used { get; private set; }

    /// <exception cref="IOException">There is no room, or a file cannot be read or written.</exception>
    /// <exception cref="UnauthorizedAccessException">As above.</exception>
    public UpdateCopy Make(UpdateFolder update, string state)
    {
        DiskRoom.Require(_folder, update.Files.Sum(file => file.Length));
        var copy = new UpdateCopy(Path.Combine(_folder, $"{Guid.NewGuid():N}"), state);
        update.CopyTo(copy.Update.Path);
        return copy;
    }

    /// <summary>The others go.</summary>
    public void Use(UpdateCopy? copy)
    {
        Used = copy;
        try
        {
            if (copy == null)
            {
                File.Delete(_stateFile);
            }
            else
            {
                SafeFile.Write(_stateFile, Encoding.UTF8.GetBytes($"{copy.State}\n{Path.GetFileName(copy.Root)}"));
            }
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            // The next start then makes a copy of its own.
        }

        DeleteUnused(next: null);
    }

    /// <summary>Some systems keep a file while a game downloads it. What is left then goes another time.</summary>
    /// <param name="next">Stays too.</param>
    public void DeleteUnused(UpdateCopy? next)
    {
        // An older server has made its copies beside the folder, and may have left half of one.
        foreach (string folder in Directory.GetDirectories(_folder).Append($"{_folder}.new").Where(Directory.Exists))
        {
            if (!Array.Exists([Used, next], copy => copy?.Update.Path.StartsWith(folder, StringComparison.Ordinal) == true))
            {
                try
                {
                    Directory.Delete(folder, recursive: true);
                }
                catch (Exception error) when (error is IOException or UnauthorizedAccessException)
                {
                }
            }
        }
    }
}
