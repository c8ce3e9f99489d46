using System.Collections;

namespace Vexmoor.Client;

/// <summary>One step of a lesson. All nodes start together, and each waits for its own turn.</summary>
public interface IGuideNode
{
    event Action<IGuideNode>? OverCallback;

    IEnumerator Enter();

    IEnumerator Run();

    /// <summary>Ends by raising <see cref="OverCallback"/>.</summary>
    IEnumerator Leave();

    string GetNodeKey();

    /// <summary>Whether the tutorial's end waits for this node.</summary>
    bool CheckIsMustStep();
}
