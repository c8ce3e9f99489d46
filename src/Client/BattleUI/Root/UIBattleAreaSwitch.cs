namespace Vexmoor.Client;

/// <summary>Veils the board while another camp's comes up.</summary>
[AutoCreateSingleton]
[ResourceConfig("UI/Prefabs/Battle/Common/UIBattleAreaSwitch", true)]
public sealed class UIBattleAreaSwitch : UIMenu<UIBattleAreaSwitch>
{
    private const string FadeState = "fadeout";

    public Animator Animator = null!;
    public ParticleSystem? FadeOutPs;

    private float AnimTime => Animator.Controller?.States is [var first, ..] ? first.Clip.Length : 1;

    /// <summary>The board has changed already, so the veil falls at once. Answers the seconds to wait, which are none.</summary>
    public static float FadeIn()
    {
        ShowPopup();
        Instance.Play(speed: 0);
        return 0;
    }

    /// <summary>Answers the seconds until the veil has lifted.</summary>
    public static float FadeOut()
    {
        if (!IsVisable)
        {
            return 0;
        }

        UIBattleAreaSwitch veil = Instance;
        veil.Play(speed: 1);
        veil.FadeOutPs?.Play();
        float seconds = MathF.Max(veil.AnimTime, veil.FadeOutPs?.Duration ?? 0);
        veil.Invoke(static () => IsVisable = false, seconds);
        return seconds;
    }

    private void Play(float speed)
    {
        CancelInvoke();
        Animator.Play(FadeState);
        Animator.SetFloat("speed", speed);
    }
}
