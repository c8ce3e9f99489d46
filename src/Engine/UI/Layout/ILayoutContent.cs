namespace Vexmoor.Engine;

[Flags]
public enum Axes
{
    None = 0,
    Width = 1,
    Height = 2,
    Both = 3,
}

/// <summary>Something that knows how much room it wants: a text or a layout group. Axis 0 is x, axis 1 is y.</summary>
public interface ILayoutContent
{
    /// <summary>The sides of its own rectangle that follow the content.</summary>
    Axes Fit { get; }

    /// <summary>Heights are asked for when widths are settled.</summary>
    float Preferred(int axis);
}
