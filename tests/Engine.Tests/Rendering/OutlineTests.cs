/*
 * Checks two ways to outline an object, by a component on it and by its layer. Both tests put an
 * unmarked red square beside the marked blue one, to show that the line goes only where it should.
 */
namespace Vexmoor.Engine.Tests;

public sealed class OutlineTests : DrawingTest
{
    [Fact]
    public void AMarkedObjectGlowsOutsideItselfWhileItIsMarked()
    {
        Camera.SceneObject.AddComponent<OutLineCameraComponent>().OutLineStrength = 10;
        AddSquare(Red, new Vector3(20, 0, 0), size: 8);
        OutLineTargetComponent mark = AddSquare(Blue, new Vector3(-10, 0, 0)).SceneObject.AddComponent<OutLineTargetComponent>();
        mark.Color = Green;

        Texture2D picture = Draw();
        // The blue square spans x -18 to -2, so -4 is inside and -1 just outside. The red one ends
        // at 24, so 25 would show a stray line.
        AssertPixel(Blue, picture, -4);
        AssertPixel(Green, picture, -1);
        AssertPixel(Color.Black, picture, 25);

        mark.Enabled = false;
        AssertPixel(Color.Black, Draw(), -1);
    }

    [Fact]
    public void OnlyTheOutlineLayerGetsALine()
    {
        Camera.SceneObject.AddComponent<PostOutLine>();
        AddSquare(Red, new Vector3(20, 0, 0), size: 8);
        AddSquare(Blue, new Vector3(-10, 0, 0)).SceneObject.Layer = Layers.OutLine;

        Texture2D picture = Draw();
        AssertPixel(Blue, picture, -4);
        AssertPixel(Color.White, picture, -1);
        AssertPixel(Color.Black, picture, 25);
    }
}
