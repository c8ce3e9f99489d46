namespace Vexmoor.Engine;

public enum SpriteState
{
    Normal,
    Pressed,
    Focus,
    Error,
    Disabled,
}

/// <summary>Finds the sprite for a state by its name: "field" in the state Focus is "field-focus".</summary>
internal static class SpriteStates
{
    private static readonly Dictionary<(string Name, SpriteState State), string?> _names = [];

    static SpriteStates() => Assets.Changed += _names.Clear;

    /// <summary>None for the normal state, and where the theme has no such sprite.</summary>
    public static Sprite? For(this Sprite sprite, SpriteState state)
    {
        if (state == SpriteState.Normal)
        {
            return null;
        }

        if (!_names.TryGetValue((sprite.Name, state), out string? name))
        {
            name = $"{sprite.Name}-{state}".ToLowerInvariant();
            _names[(sprite.Name, state)] = name = Assets.Contains(name, typeof(Sprite)) ? name : null;
        }

        return name is null ? null : Assets.Load<Sprite>(name);
    }
}
