namespace Vexmoor.Client;

/// <summary>A model on show in the town or on the book's stand: its size, its little acts and its voice.</summary>
internal sealed class CityFigure
{
    public const float CrossFadeSeconds = 0.2f;

    private const int ShownLevel = 2;

    private readonly Animator? _animator;
    private readonly string[] _acts;
    private uint _voice;

    /// <param name="acts">The states to choose from; those that the model lacks are left out.</param>
    public CityFigure(SceneObject model, string layer, string[] acts)
    {
        Model = model;
        Performer = model.GetComponent<RoleEntityPerformer>();
        model.SetActive(true);
        model.SetLayerRecursively(Layers.NameToLayer(layer));
        _animator = model.GetComponentInChildren<Animator>(includeInactive: true);
        _acts = Array.FindAll(acts, Has);
    }

    public SceneObject Model { get; }

    public RoleEntityPerformer? Performer { get; }

    public bool HasActs => _acts.Length > 0;

    public bool Has(string state) => RoleAnimInfo.Get(_animator).GetStateInfo(state) != null;

    /// <summary>Stands the model on its parent, at its size for screens times <paramref name="factor"/>.</summary>
    public void Place(float yaw, float factor = 1)
    {
        ActorConfigData? config = Performer?.Config;
        float scale = config == null ? 1 : factor * config.GetLvlConfig(ShownLevel).SceneScale;
        Model.Transform.LocalScale = new Vector3(scale);
        Model.Transform.LocalPosition = new Vector3(0, scale * (config?.UiHeightOffset ?? 0), 0);
        Model.Transform.LocalEulerAngles = new Vector3(0, yaw, 0);
    }

    /// <summary>Without a name it picks one of its acts.</summary>
    public void Act(string? state, float crossTime)
    {
        if (string.IsNullOrEmpty(state))
        {
            state = HasActs ? _acts[EngineRandom.Range(0, _acts.Length)] : null;
        }

        if (state != null)
        {
            AnimatorUtil.DoCrossFade(_animator, state, crossTime);
        }
    }

    /// <summary>A greeting, or else a cheer.</summary>
    public void Speak(bool showUp)
    {
        int draw = EngineRandom.Range(0, int.MaxValue);
        string? clip = showUp ? Performer?.Config?.GetRandomShowUpAudio(draw) : Performer?.Config?.GetRandomWinVoiceAudio(draw);
        if (!string.IsNullOrEmpty(clip))
        {
            Hush();
            _voice = AudioManager.Instance.PlaySound(clip, AudioGroupType.RoleVoice);
        }
    }

    public void Hush()
    {
        if (_voice != 0 && AudioManager.HasInstance)
        {
            AudioManager.Instance.StopSound(_voice);
        }

        _voice = 0;
    }

    public void FadeIn(float seconds)
    {
        foreach (ModelRenderer renderer in Model.GetComponentsInChildren<ModelRenderer>())
        {
            Tween.To(renderer, () => renderer.Fade, fade => renderer.Fade = fade, 1f, seconds).From(0);
        }
    }

    /// <summary>Gives the model back to its pool as it came.</summary>
    public void Recycle()
    {
        Hush();
        if (!Model.IsAlive || Model.IsDestroying)
        {
            return;
        }

        foreach (ModelRenderer renderer in Model.GetComponentsInChildren<ModelRenderer>(includeInactive: true))
        {
            Tween.KillAll(renderer);
            renderer.Fade = 1;
        }

        Util.RecycleObj(Model);
    }
}
