/*
 * Checks that the container takes the size of its text plus 40 by 20, at first and after a change,
 * and that the event reports the container's size: 200 by 60 gives 240 by 80.
 */
using System.Numerics;

namespace Vexmoor.Client.Tests;

public sealed class BubbleSizeTests : WindowTest
{
    [Fact]
    public void ABackgroundFollowsItsText()
    {
        Show("""<Rect name="Ground" size="10"><MessageBubbleSizeUpdater name="Words" size="100 30" container="#Ground"/></Rect>""");
        MessageBubbleSizeUpdater words = Find<MessageBubbleSizeUpdater>("Words");
        Assert.Equal(new Vector2(140, 50), words.Container.Size);
        Vector2 told = default;
        words.OnSizeChanged += size => told = size;

        words.RectTransform.Size = new Vector2(200, 60);
        Driver.Pass(0.1f);

        Assert.Equal((new Vector2(240, 80), new Vector2(240, 80)), (words.Container.Size, told));
    }
}
