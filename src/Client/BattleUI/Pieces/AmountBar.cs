namespace Vexmoor.Client;

/// <summary>A bar of health or mana with its numbers. One without a maximum hides itself.</summary>
[NeedsRect]
public sealed class AmountBar : Component
{
    public UIImageProgressTween Fill = null!;
    public Text Label = null!;

    private (int Amount, int Most) _shown = (-1, -1);

    public void Show(int amount, int most, bool glides)
    {
        if (_shown == (amount, most))
        {
            return;
        }

        _shown = (amount, most);
        SceneObject.SetActive(most > 0);
        Label.Value = $"{amount}/{most}";
        float share = most > 0 ? (float)amount / most : 0;
        if (glides)
        {
            Fill.FreshValue(share);
        }
        else
        {
            Fill.FreshValueNoTween(share);
        }
    }
}
