/*
 * Puts load on the interface by changing widgets at random. The base class sets the pace, and each
 * subclass changes one property through Change.
 */
namespace Vexmoor.Client;

/// <summary>Stresses the interface with a random change in every fifth frame.</summary>
public abstract class StressWidget : Component, IUpdate
{
    protected static byte RandomByte => (byte)EngineRandom.Range(0, byte.MaxValue);

    public void Update()
    {
        // The frame count is shared, so the widgets change together in frames such as 10 and 15,
        // and their load falls in one frame.
        if (Time.FrameCount % 5 == 0)
        {
            Change();
        }
    }

    protected abstract void Change();
}

public sealed class RandomActive : StressWidget
{
    public RectTransform rectTrans = null!;

    /// <summary>
    /// Drawn without regard to the present state, so a change may leave it as it was.
    /// </summary>
    protected override void Change() => rectTrans.SceneObject.SetActive(EngineRandom.Range(0, 2) == 0);
}

public sealed class RandomColor : StressWidget
{
    public Image image = null!;

    /// <summary>
    /// Alpha is random too, so the image may nearly vanish.
    /// </summary>
    protected override void Change() => image.Color = new Color32(RandomByte, RandomByte, RandomByte, RandomByte);
}

public sealed class RandomScale : StressWidget
{
    public RectTransform rectTrans = null!;

    protected override void Change() => rectTrans.LocalScale = new Vector3(RandomByte, RandomByte, 0);
}

public sealed class RandomSize : StressWidget
{
    public RectTransform rectTrans = null!;

    protected override void Change() => rectTrans.SizeDelta = new Vector2(RandomByte, RandomByte);
}
