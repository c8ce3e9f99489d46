/*
 * Decides by stamps which steps must run. Run clears away unreadable bundles and the outputs of
 * steps that are gone, then calls Ensure for the steps by name. Ensure settles the steps that come
 * before, and compares the hash from Stamp with the one in the step's record. If they differ, or a
 * recorded file is missing, Build runs the step and Commit writes what it made, with the record
 * last. _stamps carries each result to the steps that depend on it.
 */
using System.Diagnostics;
using System.Reflection;
using System.Security.Cryptography;
using System.Text;

namespace Vexmoor.ContentBuilder;

/// <summary>Runs the steps that are out of date, each after those it names, and keeps the output folder free of leftovers.</summary>
public sealed class Pipeline(string sourceFolder, string outputFolder, TextWriter report)
{
    private static readonly Assembly[] Code =
        [.. new[] { "Core", "Protocol", "Simulation", "Engine", "ContentBuilder" }.Select(name => Assembly.Load("Vexmoor." + name))];

    private static readonly Assembly Client = Assembly.Load("Vexmoor.Client");

    // A record holds the stamp that a step was built from, then the files it wrote.
    private readonly string _recordFolder = Path.Combine(outputFolder, ".steps");

    // Steps that read the same source would repeat its faults.
    private readonly HashSet<string> _told = [];

    // None for a step that failed.
    private readonly Dictionary<string, string?> _stamps = [];

    public bool Run(IEnumerable<IContentStep> steps)
    {
        var byName = steps.ToDictionary(step => step.Name);
        Directory.CreateDirectory(_recordFolder);
        RemoveUnreadableBundles();
        foreach (string record in Directory.GetFiles(_recordFolder).Where(record => !byName.ContainsKey(Path.GetFileName(record))))
        {
            RemoveOutputs(record, except: []);
        }

        foreach (string name in byName.Keys.Order(StringComparer.Ordinal))
        {
            Ensure(byName[name], byName);
        }

        // Ensure has left an entry for each step by now, and null stays where the step or one
        // before it failed.
        return !_stamps.ContainsValue(null);
    }

    private string? Ensure(IContentStep step, Dictionary<string, IContentStep> steps)
    {
        if (_stamps.TryGetValue(step.Name, out string? known))
        {
            return known;
        }

        // Entered before the recursion so that a circle ends: if A names B and B names A, B finds
        // null for A and fails, and then A fails too.
        _stamps[step.Name] = null;
        // Names in After that match no step are dropped here, so they neither fail the step nor
        // enter its stamp.
        IEnumerable<string> before = steps.Keys.Where(name => steps[name].Stage < step.Stage).Union(step.After.Where(steps.ContainsKey));
        // Sorted because the earlier stamps are hashed in this order; another order would make an
        // unchanged step look stale.
        string?[] earlier = [.. before.Order(StringComparer.Ordinal).Select(name => Ensure(steps[name], steps))];
        if (earlier.Contains(null))
        {
            return null;
        }

        var context = new BuildContext(sourceFolder, outputFolder);
        string stamp = Stamp(step, context, earlier);
        string record = Path.Combine(_recordFolder, step.Name);
        string[] lines = File.Exists(record) ? File.ReadAllLines(record) : [];
        // The files are checked as well as the stamp: a bundle that RemoveUnreadableBundles has
        // deleted is still in the record, and its absence is what gets the step built again.
        bool isFresh = lines.FirstOrDefault() == stamp && lines.Skip(1).All(file => File.Exists(Path.Combine(outputFolder, file)));
        return _stamps[step.Name] = isFresh || Build(step, context, record, stamp) ? stamp : null;
    }

    private static string Stamp(IContentStep step, BuildContext context, string?[] earlier)
    {
        // Files gives the contents of a folder and nothing for a plain file, so the input itself
        // is appended; for a folder, FileInfo.Exists then drops it. Length and time of writing
        // stand for the content, and a deleted file changes the stamp because its line is gone.
        IEnumerable<string> inputs = step.Inputs.SelectMany(input => context.Files(input).Append(input))
            .Select(path => (path, Info: new FileInfo(context.FullPath(path))))
            .Where(file => file.Info.Exists)
            .Select(file => $"{file.path} {file.Info.Length} {file.Info.LastWriteTimeUtc.Ticks}");
        IEnumerable<string> code = (step.ReadsClient ? Code.Append(Client) : Code)
            .Select(assembly => assembly.ManifestModule.ModuleVersionId.ToString());
        // With the earlier stamps in the hash, a changed input reaches all steps further on, even
        // if the output between them came out the same.
        return Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(string.Join('\n', [.. inputs, .. code, .. earlier]))));
    }

    private bool Build(IContentStep step, BuildContext context, string record, string stamp)
    {
        var watch = Stopwatch.StartNew();
        ContentTypes.Add(Client);
        Assets.ContentFolder = outputFolder;
        try
        {
            step.Build(context);
        }
        catch (Exception exception) when (exception.GetBaseException() is ContentException fault)
        {
            context.Error(fault.File, fault.Line, fault.Message);
        }

        // Add is false for a line that was already told. The step still fails, because the test
        // below looks at Errors and not at what was printed.
        foreach (string line in context.Notices.Concat(context.Errors).Where(_told.Add))
        {
            report.WriteLine(line);
        }

        if (!context.Errors.IsEmpty)
        {
            return false;
        }

        Commit(step, context, record, stamp);
        if (watch.Elapsed.TotalSeconds >= 2)
        {
            report.WriteLine($"Built {step.Name} in {watch.Elapsed.TotalSeconds:0.0} s");
        }

        return true;
    }

    private void Commit(IContentStep step, BuildContext context, string record, string stamp)
    {
        // Several threads may add items in any order; sorting keeps the bundle's bytes the same,
        // so that WriteIfChanged can leave it alone.
        BundleItem[] items = [.. context.Items.Values.OrderBy(item => $"{item.Name} {item.Kind}", StringComparer.Ordinal)];
        if (items.Length > 0)
        {
            context.AddFile($"{Assets.ResourcesFolder}/{step.Name}.bundle", BundleFormat.Write(items));
        }

        string[] files = [.. context.Outputs.Keys.Order(StringComparer.Ordinal)];
        // This deletes the old record along with the files no longer made. If writing breaks off
        // after it, no record vouches for a half-written output and the next run builds the step
        // again.
        RemoveOutputs(record, except: files);
        foreach (string file in files)
        {
            WriteIfChanged(Path.Combine(outputFolder, file), context.Outputs[file]);
        }

        SafeFile.Write(record, Encoding.UTF8.GetBytes(string.Join('\n', [stamp, .. files])));
    }

    private static void WriteIfChanged(string path, byte[] bytes)
    {
        if (!File.Exists(path) || !File.ReadAllBytes(path).AsSpan().SequenceEqual(bytes))
        {
            SafeFile.Write(path, bytes);
        }
    }

    /// <summary>A step that loads an asset opens them all, so one of an older format would fail every step that could replace it.</summary>
    private void RemoveUnreadableBundles()
    {
        DirectoryInfo resources = Directory.CreateDirectory(Path.Combine(outputFolder, Assets.ResourcesFolder));
        foreach (FileInfo bundle in resources.GetFiles("*.bundle").Where(bundle => !BundleFormat.CanRead(bundle.FullName)))
        {
            bundle.Delete();
        }
    }

    private void RemoveOutputs(string record, string[] except)
    {
        if (!File.Exists(record))
        {
            return;
        }

        foreach (string file in File.ReadAllLines(record).Skip(1).Except(except).Select(file => Path.Combine(outputFolder, file))
            .Where(File.Exists))
        {
            File.Delete(file);
        }

        File.Delete(record);
    }
}
