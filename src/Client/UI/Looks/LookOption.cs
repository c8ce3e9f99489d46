/*
 * Lets one index pick a sprite or colour for a target. UIUtility.SetOption calls Choose on each
 * record, the generic base looks the index up in Options, and the sealed subclasses write that
 * entry to their target if one is set.
 */
namespace Vexmoor.Client;

/// <summary>The alternatives that a template gives for one thing, chosen by <see cref="UIUtility.SetOption"/>.</summary>
public abstract class LookOption
{
    internal abstract void Choose(int index);
}

/// <inheritdoc cref="LookOption"/>
public abstract class LookOption<T> : LookOption
{
    public T[] Options = [];

    internal sealed override void Choose(int index)
    {
        // An index outside the array changes nothing: with two options, 2 or -1 keeps the present
        // look.
        if (index >= 0 && index < Options.Length)
        {
            Apply(Options[index]);
        }
    }

    protected abstract void Apply(T option);
}

public sealed class ImageSpriteOption : LookOption<Sprite?>
{
    public Image? Image;

    protected override void Apply(Sprite? option) => Image?.Sprite = option;
}

public sealed class GraphicColorOption : LookOption<Color>
{
    public Graphic? Graphic;

    protected override void Apply(Color option) => Graphic?.Color = option;
}

public sealed class GraphicEffectColorOption : LookOption<Color>
{
    public Shadow? Effect;

    protected override void Apply(Color option) => Effect?.Color = option;
}
