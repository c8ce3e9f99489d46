namespace Vexmoor.Simulation;

/// <summary>What a class of clips deals with.</summary>
public enum FunctionClipColor
{
    Default,
    Art,
    Life,
    Entity,
    Skill,
}

/// <summary>Gives a class of clips a colour for tools that draw timelines. The simulation does not read it.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class FunctionClipDescAttribute(FunctionClipColor colorType) : Attribute
{
    public FunctionClipColor ColorType { get; } = colorType;

    public Color Color => Color.FromRgba(ColorType switch
    {
        FunctionClipColor.Art => 0xFFFF00FF,
        FunctionClipColor.Life => 0xFF0000FF,
        FunctionClipColor.Entity => 0x0000FFFF,
        FunctionClipColor.Skill => 0x00FFFFFF,
        _ => 0x808080FF,
    });
}
