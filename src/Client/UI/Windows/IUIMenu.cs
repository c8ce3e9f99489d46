namespace Vexmoor.Client;

/// <summary>A window, as its managers see it.</summary>
public interface IUIMenu
{
    bool IsPopup { get; }

    /// <summary>In the order of drawing. An empty slot keeps its number free.</summary>
    Canvas?[] CanvasList { get; }

    void Close();
}
