namespace Vexmoor.Client;

/// <summary>What code must know of one state of a figure.</summary>
public sealed record RoleAnimStateInfo(float ClipLength, string SpeedParam, bool IsLoop);

/// <summary>The states of one controller, named after their clips. All figures with that controller share it.</summary>
public sealed class RoleAnimInfo
{
    private static readonly RoleAnimInfo Empty = new();
    private static readonly Dictionary<int, RoleAnimInfo> ByController = [];

    public Dictionary<string, RoleAnimStateInfo> StateDict { get; } = [];

    public RoleAnimStateInfo? this[string? name] => GetStateInfo(name);

    public static RoleAnimInfo Get(Animator? animator) => Get(animator?.Controller);

    public static RoleAnimInfo Get(AnimatorController? controller)
    {
        if (controller == null)
        {
            return Empty;
        }

        if (ByController.TryGetValue(controller.Id, out RoleAnimInfo? known))
        {
            return known;
        }

        var info = new RoleAnimInfo();
        foreach (AnimatorState state in controller.States)
        {
            string name = StateNameOf(state.Clip.Name);
            info.StateDict[name] = new RoleAnimStateInfo(state.Clip.Length, name + "_speed", state.Clip.Loop);
        }

        return ByController[controller.Id] = info;
    }

    public static void Clear() => ByController.Clear();

    public RoleAnimStateInfo? GetStateInfo(string? name) => name == null ? null : StateDict.GetValueOrDefault(name);

    /// <summary>"h001_attack01" is "attack01", and "h001s1_attack_1" is "attack".</summary>
    private static string StateNameOf(string clip) =>
        (clip.Split('_') is [.., var word, { Length: 1 }] ? word : clip[(clip.LastIndexOf('_') + 1)..]).Replace(" ", "");
}
