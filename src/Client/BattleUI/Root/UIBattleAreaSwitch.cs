namespace Vexmoor.Client;

/// <summary>Veils the board while another camp's comes up.</summary>
[AutoCreateSingleton]
[ResourceConfig("UI/Prefabs/Battle/Common/UIBattleAreaSwitch", true)]
public sealed class UIBattleAreaSwitch : UIMenu<UIBattleAreaSwitch>
{
    private const string FadeState = "fadeout";

    public Animator Animator = null!;
    public ParticleSystem? FadeOutPs;

    /// <summary>0 when it is down.</summary>
    private float Lifted => Math.Clamp(Animator.NormalizedTime, 0, 1);

    private float AnimTime => Animator.Controller?.States is [var first, ..] ? first.Clip.Length : 1;

    /// <summary>Answers the seconds until the veil is down. One that lifts just now turns back.</summary>
    public static float FadeIn()
    {
        float lifted = IsVisable ? Instance.Lifted : 1;
        ShowPopup();
        Instance.Play(speed: -1, lifted);
        return Instance.AnimTime * lifted;
    }

    /// <summary>For a board that has changed already.</summary>
    public static void Cover()
    {
        ShowPopup();
        Instance.Play(speed: 0, lifted: 0);
    }

    /// <summary>Answers the seconds until the veil has lifted.</summary>
    public static float FadeOut()
    {
        if (!IsVisable)
        {
            return 0;
        }

        UIBattleAreaSwitch veil = Instance;
        veil.Play(speed: 1, veil.Lifted);
        veil.FadeOutPs?.Play();
        float seconds = MathF.Max(veil.AnimTime, veil.FadeOutPs?.Duration ?? 0);
        veil.Invoke(static () => IsVisable = false, seconds);
        return seconds;
    }

    private void Play(float speed, float lifted)
    {
        CancelInvoke();
        Animator.Play(FadeState, lifted);
        Animator.SetFloat("speed", speed);
    }
}
