namespace Vexmoor.Client;

/// <summary>The layers of a town. The object of each has the same name.</summary>
public enum CityBackType
{
    CityBackSky = 1,
    CityBackIsland,
    CityBackTreeLeft01,
    CityBackTreeLeft02,
    CityBackTreeLeft03,
    CityBackModel,
}

/// <summary>A layer of the town, which a screen can slide aside.</summary>
public class CityBackManager : Component
{
    private Vector3 _restPosition;
    private Tween? _tween;

    public CityBackType Param => Enum.TryParse(Name, out CityBackType type) ? type : 0;

    public bool IsMoving => _tween is { IsPlaying: true };

    public bool IsShow() => SceneObject.ActiveInHierarchy;

    public bool Compare(CityBackType param) => param == Param;

    public void Open(UIContex? context)
    {
        SceneObject.SetActive(true);
        InitUI(context);
    }

    public void Close() => SceneObject.SetActive(false);

    public virtual void InitUI(UIContex? context)
    {
    }

    public virtual void UpdateUI(UIContex? context)
    {
        if (context != null)
        {
            OnTweenMove(context);
        }
    }

    /// <summary>Slides from the rest position. Other layers that stand aside return at once.</summary>
    public virtual void OnTweenMove(UIContex context)
    {
        CityMain.OnResetAllPostion();
        ResetPostion();
        SlideTo(_restPosition.X + context.MoveX, context);
    }

    public virtual void OnResetPostion(UIContex context) => SlideBack(context);

    public void ResetPostion()
    {
        Pause();
        Transform.LocalPosition = _restPosition;
    }

    /// <summary>Stops a slide where it is.</summary>
    public void Pause() => _tween?.Kill();

    protected override void OnCreate() => _restPosition = Transform.LocalPosition;

    protected Tween SlideBack(UIContex context) => SlideTo(_restPosition.X, context);

    protected Tween SlideTo(float x, UIContex context)
    {
        Pause();
        return _tween = Transform.TweenLocalX(x, context.MoveTime).OnComplete(context.Action);
    }
}
