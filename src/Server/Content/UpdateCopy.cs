namespace Vexmoor.Server;

/// <summary>A copy of an update that never changes.</summary>
/// <param name="root">Its files lie there as they do in the public folder.</param>
/// <param name="state">What the original was like, see <see cref="UpdateFolder.DescribeState"/>.</param>
public sealed class UpdateCopy(string root, string state)
{
    public string Root => root;

    public string State => state;

    public UpdateFolder Update { get; } = new(Path.Combine(root, PublishedUpdates.PathInPublic, state.Split(' ')[0]));
}
