namespace Vexmoor.Client;

/// <summary>The layer of the town on which the player's avatar stands, acts now and then, turns and answers a touch.</summary>
public sealed class CityBackModel : CityBackManager
{
    public const string DefaultModelPath = "role/prefabs/h007:h007s1";
    public const string SceneLayer = "MainScene";

    private const string BornAnimName = "born";
    private const float ReactionCooldownMs = 10_000;
    private const float FadeSeconds = 0.3f;

    public Ease GoEase = Ease.OutQuad;
    public Ease BackEase = Ease.OutQuad;

    /// <summary>The states that an avatar plays by itself and when it is touched.</summary>
    public string[] CfgAnimNames = [];

    /// <summary>Degrees by which a new avatar is turned.</summary>
    public float RestYaw;

    private CityFigure? _figure;

    /// <summary>The key of the model that is shown; empty for none.</summary>
    public string CharacterObjPath { get; private set; } = "";

    public SceneObject? CharacterObj => _figure?.Model;

    public override void InitUI(UIContex? context)
    {
        if (context != null)
        {
            ShowModelByPath(context.ModelPath ?? DefaultModelPath, SceneLayer);
            OnTweenMove(context);
        }
    }

    /// <summary>A context without a model leaves the one that is shown.</summary>
    public override void UpdateUI(UIContex? context)
    {
        base.UpdateUI(context);
        ShowModelByPath(context?.ModelPath, SceneLayer);
    }

    /// <summary>Slides on from where it stands, and leaves the other layers alone.</summary>
    public override void OnTweenMove(UIContex context)
    {
        // A move by nothing must not stop the way back that a closing screen has just begun.
        if (context.MoveX != 0 || !IsMoving)
        {
            SlideTo(Transform.LocalPosition.X + context.MoveX, context).SetEase(GoEase);
        }
    }

    public override void OnResetPostion(UIContex context) => SlideBack(context).SetEase(BackEase);

    public void ShowModelByPath(string? characterObjPath, string layer)
    {
        if (string.IsNullOrEmpty(characterObjPath) || characterObjPath == CharacterObjPath)
        {
            return;
        }

        CharacterObjPath = characterObjPath;
        _figure?.Recycle();
        _figure = Util.CreateChessPlayerObj(characterObjPath, 0, Transform) is { } model
            ? new CityFigure(model, layer, CfgAnimNames)
            : null;
        bool makesEntrance = _figure != null && MayReact();
        SceneObject.SetActive(_figure != null);
        _figure?.Place(RestYaw);
        _figure?.FadeIn(FadeSeconds);
        if (makesEntrance)
        {
            OnRandomModelAnimator(_figure!.Has(BornAnimName) ? BornAnimName : null, 0);
        }
    }

    /// <summary>Turns the avatar by these angles.</summary>
    public void OnDrag(Vector3 angles) => CharacterObj?.Transform.Rotate(angles);

    public void OnPointerClick()
    {
        if (_figure != null && MayReact())
        {
            ShowVoiceAudio(showUp: true);
            OnRandomModelAnimator(null, CityFigure.CrossFadeSeconds);
        }
    }

    public void ShowVoiceAudio(bool showUp) => _figure?.Speak(showUp);

    /// <summary>Without a name, one of <see cref="CfgAnimNames"/>.</summary>
    public void OnRandomModelAnimator(string? animatorName, float crossTime) => _figure?.Act(animatorName, crossTime);

    public void UpdateModelAnimator()
    {
        if (_figure is { HasActs: true } && MayReact())
        {
            OnRandomModelAnimator(null, CityFigure.CrossFadeSeconds);
        }
    }

    public void SaveRotateY()
    {
        if (CharacterObj is { IsAlive: true } model)
        {
            RecordMgr.Instance.SetFloat(eRecordName.HallMain, eRecordKey.HallMainModelRot, model.Transform.LocalEulerAngles.Y);
        }
    }

    /// <summary>Turns the avatar to this angle.</summary>
    public void GetRotateY(float y) => CharacterObj?.Transform.LocalEulerAngles = new Vector3(0, y, 0);

    protected override void OnEnable() => InvokeRepeating(UpdateModelAnimator, 0, ReactionCooldownMs / 1000);

    protected override void OnDisable()
    {
        CancelInvoke();
        _figure?.Hush();
    }

    protected override void OnDestroy() => _figure?.Recycle();

    private bool MayReact() => Util.OperateCD.IsOperate(CharacterObjPath, ReactionCooldownMs);
}
