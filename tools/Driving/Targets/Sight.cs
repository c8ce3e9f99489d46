namespace Vexmoor.Driving;

public enum HandleKind
{
    Button,
    Field,
    Dropdown,
    Slider,
    List,

    /// <summary>A piece, a card of the bench, or a cell of the board.</summary>
    Place,
}

/// <summary>Something that a finger can reach now.</summary>
/// <param name="Path">Every name from its window down. The rows of a list share one.</param>
/// <param name="Target">The pixel at which it is reached, written as a target.</param>
public sealed record Handle(string Path, string Target, HandleKind Kind);

/// <summary>One look at the screen, by somebody who does not know what is on it. No time passes.</summary>
public sealed class Sight
{
    public Sight()
    {
        foreach (Transform node in Shown.Nodes())
        {
            if (KindOf(node) is { } kind && AimAt(node, kind) is { } point)
            {
                Handles.Add(new Handle(Shown.PathOf(node), PixelOf(point), kind));
            }

            foreach (Component component in node.SceneObject.Components)
            {
                if (WindowTypes.Contains(component.GetType()))
                {
                    Windows.Add(component.GetType().Name);
                }
            }
        }
    }

    /// <summary>The game's windows, tab pages and panels.</summary>
    public static IReadOnlySet<Type> WindowTypes { get; } = typeof(UIAttach).Assembly.GetTypes().Where(IsWindow).ToHashSet();

    public List<Handle> Handles { get; } = [];

    /// <summary>The names of those of <see cref="WindowTypes"/> that are shown.</summary>
    public List<string> Windows { get; } = [];

    /// <summary>Whether the hall's own screen is in front, with nothing left to close.</summary>
    public bool IsTown => HallMainState.IsInstanceActive && !HallMainState.HavePopupShow
        && Handles.Exists(handle => handle.Path.Contains(nameof(CitySettingButton), StringComparison.Ordinal));

    public static string PixelOf(Vector2 point) =>
        $"at:{Math.Clamp((int)MathF.Round(point.X), 0, Screen.Width - 1)},"
        + $"{Screen.Height - Math.Clamp((int)MathF.Round(point.Y), 0, Screen.Height - 1)}";

    private static bool IsWindow(Type type) => !type.IsAbstract
        && (type.IsAssignableTo(typeof(UIAttach)) || (IsPrefabSingleton(type) && type.IsDefined(typeof(NeedsRectAttribute), true)));

    private static bool IsPrefabSingleton(Type? type) => type != null
        && ((type.IsGenericType && type.GetGenericTypeDefinition() == typeof(PrefabSingleton<>)) || IsPrefabSingleton(type.BaseType));

    private static HandleKind? KindOf(Transform node)
    {
        if (!Shown.IsControl(node))
        {
            return node.GetComponent<ScrollView>() != null ? HandleKind.List : null;
        }

        return Places.IsPlace(node) ? HandleKind.Place : node.GetComponent<Selectable>() switch
        {
            InputField => HandleKind.Field,
            Dropdown => HandleKind.Dropdown,
            Slider or Scrollbar => HandleKind.Slider,
            _ => HandleKind.Button,
        };
    }

    private static Vector2? AimAt(Transform node, HandleKind kind) => Target.Of(node) switch
    {
        var list when kind == HandleKind.List => list.IsInView && !list.IsCovered ? list.Middle : null,
        WidgetTarget widget => widget.Glance(),
        var other => other.Aim() is { IsPossible: true } touch ? touch.Point : null,
    };
}
