namespace Vexmoor.Client;

/// <summary>The picture of a wheel, with prizes of its own on the slices.</summary>
public sealed class WheelPicture : Component
{
    /// <summary>Each child is a slice with the images "Ground" and "Prize".</summary>
    public Transform Slices = null!;

    /// <param name="prizes">Plainest first.</param>
    public void Show(IReadOnlyList<GoodsData> prizes)
    {
        for (int i = 0; i < Slices.ChildCount && prizes.Count > 0; i++)
        {
            // The finest and the plainest take turns, so that neighbours differ in colour.
            int turn = i % prizes.Count;
            GoodsData prize = prizes[turn % 2 == 0 ? prizes.Count - 1 - turn / 2 : turn / 2];
            Transform slice = Slices.GetChild(i);
            slice.Find("Ground")!.GetComponent<Image>()!.Color = Theme.Color($"quality.{prize.QualityIndex()}.top");
            slice.Find("Prize")!.GetComponent<Image>()!.Sprite = prize.GetSprite();
        }
    }
}
