namespace Vexmoor.Client;

/// <summary>Covers the picture of a skill or of equipment by the share of its pause that is left, with the seconds.</summary>
[NeedsRect]
public sealed class CooldownCover : Component
{
    private const float GlideRate = 5;

    public Image Cover = null!;
    public Text Seconds = null!;

    /// <summary>Once a frame. The cover glides down, and jumps up when the pause begins again.</summary>
    public void Show(Skill? skill)
    {
        float left = skill is { TotalCdTimeMs: > 0 } ? (float)skill.CdLeftTimeMs / skill.TotalCdTimeMs : 0;
        Cover.FillAmount = left > 0 && left < Cover.FillAmount ? Mathf.Lerp(Cover.FillAmount, left, Time.Delta * GlideRate) : left;
        Seconds.Value = left > 0 ? (skill!.CdLeftTimeMs / 1000).ToCachedString() : "";
    }
}
