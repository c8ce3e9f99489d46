/*
 * Stages goods one by one from a queue. InitUI fills the queue and calls ShowNext, which takes one
 * item, clears the stage and starts Reveal; the next call of ShowNext moves on, and on an empty
 * queue it calls the finish callback. Reveal runs in timed steps: burst, then glow with picture or
 * figure, then captions, then the button. Hurry shortens only the last step.
 */
using System.Collections;

namespace Vexmoor.Client;

/// <summary>Presents skins and boards one at a time, each until the player goes on.</summary>
[NeedsRect]
public sealed class AwardFullScreenShowPanel : Component
{
    private const float BurstSeconds = 0.1f, RevealSeconds = 0.25f, ButtonSeconds = 0.75f;

    public ModelView Burst = null!;
    public ModelView Glow = null!;
    public ModelView RoleNode = null!;
    public Image imgIcon = null!;
    public SceneObject Captions = null!;
    public SceneObject txtPrompt = null!;
    public Text txtTitle = null!;
    public Text txtName = null!;
    public Text txtQuality = null!;
    public SceneObject btnOk = null!;

    [Names(AudioManager.ClipNames)]
    public string AudioName = "Sound/UI/click";

    private readonly Queue<GoodsData> _waiting = new();
    private Action? _finished;
    private readonly SkippablePause _pause = new();
    private Routine? _reveal;
    private bool _isPreview;
    private uint _voice;

    public void InitUI(IEnumerable<GoodsData> datas, Action finishCallback, bool bPreview)
    {
        _waiting.Clear();
        // Goods that are not staged are dropped. If none remain, ShowNext finishes at once.
        foreach (GoodsData goods in datas.Where(GoodsLook.IsStaged))
        {
            _waiting.Enqueue(goods);
        }

        // Callback and preview flag must be set before ShowNext, which may already use them.
        _finished = finishCallback;
        _isPreview = bPreview;
        ShowNext();
    }

    public void ShowNext()
    {
        if (!_waiting.TryDequeue(out GoodsData? goods))
        {
            // Emptied before the call, so that the callback runs once even if ShowNext is called
            // again.
            Action? finished = _finished;
            _finished = null;
            finished?.Invoke();
            return;
        }

        HideAll();
        SceneObject.SetActive(true);
        StartRoutine(ref _reveal, Reveal(goods));
    }

    /// <summary>Lets the button appear at once.</summary>
    public void Hurry() => _pause.Skip();

    public void HideAll()
    {
        SceneObject.SetActive(false);
        Burst.Show(null);
        Glow.Show(null);
        RoleNode.SceneObject.SetActive(false);
        imgIcon.SceneObject.SetActive(false);
        Captions.SetActive(false);
        txtPrompt.SetActive(false);
        btnOk.SetActive(false);
    }

    /// <summary>
    /// HideAll switches the object off before each new item, which brings control here and cuts off
    /// the previous figure's greeting.
    /// </summary>
    protected override void OnDisable() => AudioManager.Instance?.StopSound(_voice);

    private IEnumerator Reveal(GoodsData goods)
    {
        UISounds.Play(AudioName);
        yield return Wait.Seconds(BurstSeconds);
        Burst.ShowEffect(_isPreview ? "" : "Effect/confetti", goods);
        yield return Wait.Seconds(RevealSeconds);

        Glow.ShowEffect("Effect/reward", goods);
        // A scene is shown as a flat picture; the other staged goods have a model that stands on
        // the stage.
        if (goods.Type == ITEMTYPE.SCENE)
        {
            imgIcon.Sprite = goods.GetSprite(eSpriteSizeType.Big);
            imgIcon.SceneObject.SetActive(true);
        }
        else
        {
            ShowFigure(goods);
        }

        txtName.Value = goods.Name;
        txtName.Color = goods.NameColor();
        txtQuality.SetKey("Award_QualityAndType", goods.QualityText, goods.TypeText());
        Captions.SetActive(true);
        // AwardItem stores the AppendAward in ExtObj. An award with an instance id other than 0
        // gets the spare title; goods without such an award get the other one.
        txtTitle.Key = goods.ExtObj is AppendAward { award.InstanceId: not 0 } ? "Award_Spare" : "Award_NowYours";
        txtPrompt.SetActive(!_isPreview);
        // Only this wait goes through _pause; the burst and reveal waits above use Wait.Seconds
        // and run their full time.
        yield return _pause.Seconds(ButtonSeconds);
        btnOk.SetActive(true);
    }

    private void ShowFigure(GoodsData skin)
    {
        RoleNode.Show(skin.HighModelPath);
        RoleNode.SceneObject.SetActive(true);
        RoleNode.Play("relax");
        ActorConfigData? config = RoleNode.Shown?.GetComponent<RoleEntityPerformer>()?.Config;
        // The handle is kept so that OnDisable can stop the voice. Without a performer, a config
        // or a clip name, the figure appears silently.
        if (config?.GetRandomShowUpAudio(EngineRandom.Range(0, int.MaxValue)) is { Length: > 0 } greeting)
        {
            _voice = AudioManager.Instance.PlaySound(greeting, AudioGroupType.RoleVoice);
        }
    }
}
