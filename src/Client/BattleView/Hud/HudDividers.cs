namespace Vexmoor.Client;

/// <summary>The ticks that divide a health bar into equal amounts of health.</summary>
public sealed class HudDividers : Component
{
    /// <summary>A bar that would have more divisions doubles the health of each until it has not.</summary>
    private const int MostDivisions = 16;

    public SceneObject SpriteDivision_Short = null!;
    public SceneObject SpriteDivision_Long = null!;

    /// <summary>Every nth tick is long.</summary>
    public int ShortThanLongCount = 4;

    /// <summary>The length of the bar.</summary>
    public float Length = 0.6f;

    private readonly List<SceneObject> _ticks = [];

    /// <summary>Shows the ticks that lie on the filled part of the bar.</summary>
    public void Show(float maxHp, float hpPerDivision, float fill)
    {
        float step = maxHp > 0 && hpPerDivision > 0 ? hpPerDivision / maxHp : 1;
        while (step * MostDivisions < 1)
        {
            step *= 2;
        }

        int count = (int)MathF.Ceiling(1 / step - 1e-4f) - 1;
        while (_ticks.Count < count)
        {
            _ticks.Add(((_ticks.Count + 1) % ShortThanLongCount == 0 ? SpriteDivision_Long : SpriteDivision_Short).Clone(Transform));
        }

        for (int i = 0; i < _ticks.Count; i++)
        {
            float value = step * (i + 1);
            _ticks[i].Layer = SceneObject.Layer;
            _ticks[i].Transform.LocalPosition = _ticks[i].Transform.LocalPosition with { X = (value - 0.5f) * Length };
            _ticks[i].SetActive(i < count && value < fill);
        }
    }
}
