using Vexmoor.Client.Guide;

namespace Vexmoor.Client;

public sealed class GuideNodeView
{
    /// <summary>For whoever reads the lesson; the game does not.</summary>
    public string Title = "";
    public IGuideNode Node = null!;
}

public sealed class GuideLesson
{
    public List<GuideNodeView> GuideShowNodes = [];
}

/// <summary>The root of a lesson's template.</summary>
[NeedsRect]
public sealed class GuideConfig : PrefabInstance<GuideConfig>
{
    public const string KeyPrefix = "UI/Prefabs/Guide/GuideLessen_";

    /// <summary>The kind of name that the content build knows pieces by.</summary>
    public const string PieceId = "piece id";

    public GuideLesson GuideLesson = new();

    /// <summary>What is wrong with <paramref name="node"/> among all nodes of the tutorial, for the content build.</summary>
    public static IEnumerable<string> FaultsOf(IGuideNode? node, IReadOnlyList<IGuideNode?> all)
    {
        if (node == null)
        {
            yield return "An entry of the lesson has no node.";
            yield break;
        }

        string key = node.GetNodeKey();
        if (key != "" && all.Count(other => other?.GetNodeKey() == key) > 1)
        {
            yield return $"Several nodes have the key '{key}'.";
        }

        if (node.CheckIsMustStep() && node is not CheckedNode)
        {
            yield return $"The node '{key}' never reports over, so it cannot be a must-step.";
        }

        IEnumerable<IGuideCheck> checks = node is CheckedNode waiting ? waiting.StartUpChecks.Concat(waiting.OverChecks) : [];
        foreach (PreGuideNode check in checks.OfType<PreGuideNode>())
        {
            if (!all.Any(other => other is CheckedNode && other.GetNodeKey() == check.FindKey))
            {
                yield return $"The node '{key}' waits for '{check.FindKey}', which is no node that ends.";
            }
        }
    }
}
