namespace Vexmoor.Core;

/// <summary>One colour of a gradient.</summary>
public record struct GradientKey(float Time, Color Color)
{
    /// <summary>Where on the gradient, from 0 to 1.</summary>
    public float Time = Time;

    /// <summary>The colour there.</summary>
    public Color Color = Color;
}

/// <summary>Colours at rising times from 0 to 1, blended between them; white without any.</summary>
public sealed class Gradient
{
    /// <summary>The colours, by rising time.</summary>
    public GradientKey[] Keys = [];

    public Gradient()
    {
    }

    public Gradient(params GradientKey[] keys) => Keys = keys;

    public Color Evaluate(float time)
    {
        if (Keys.Length == 0)
        {
            return Color.White;
        }

        for (int i = 1; i < Keys.Length; i++)
        {
            if (time < Keys[i].Time)
            {
                return Color.Lerp(Keys[i - 1].Color, Keys[i].Color, Mathf.InverseLerp(Keys[i - 1].Time, Keys[i].Time, time));
            }
        }
        return Keys[^1].Color;
    }
}
