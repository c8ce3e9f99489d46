namespace Vexmoor.Simulation;

public sealed class FcRandomClipCtrlMeta : FunctionClipTickMeta
{
    /// <summary>The groups to choose from, with equal chances.</summary>
    public int[] Groups = [];

    /// <summary>Whether the chosen one is switched on or off.</summary>
    public bool Enable = true;
}

/// <summary>Switches one of several groups, chosen at random.</summary>
[ResMeta(typeof(FcRandomClipCtrlMeta))]
public sealed class FcRandomClipCtrl : FunctionClipTick<FcRandomClipCtrlMeta>
{
    public override void OnTick()
    {
        if (Meta.Groups is { Length: > 0 } groups)
        {
            Sequnece.SetGroupState(groups[Area.Random.NextInt(groups.Length)], Meta.Enable);
        }
    }
}
