namespace Vexmoor.Engine.Tests;

// The widget templates carry components of the game, which the engine does not know.

public sealed class ClickAudio : Component
{
    public string AudioName = "";
}

public sealed class ButtonView : Component
{
    public Button? Button;
    public string SpriteSize = "";
}

public sealed class CellView : Component
{
    public Image? Ground;
}
