namespace Vexmoor.Client;

/// <summary>What a layer of the town is asked to do.</summary>
public sealed class UIContex
{
    private const float PixelsPerUnit = 100;

    public UIContex()
    {
    }

    public UIContex(string? modelPath) => ModelPath = modelPath;

    /// <param name="moveX">In pixels of the screen's layout.</param>
    public UIContex(float moveX, float moveTime, Action? action)
        : this(moveTime, action) => MoveX = moveX / PixelsPerUnit;

    public UIContex(float moveTime, Action? action)
    {
        MoveTime = moveTime;
        Action = action;
    }

    /// <summary>In units of the scene.</summary>
    public float MoveX { get; }

    /// <summary>In seconds.</summary>
    public float MoveTime { get; }

    /// <summary>Called when the slide has ended.</summary>
    public Action? Action { get; }

    /// <summary>The resource key of an avatar.</summary>
    public string? ModelPath { get; init; }
}
