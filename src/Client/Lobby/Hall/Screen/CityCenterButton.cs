namespace Vexmoor.Client;

/// <summary>
/// A button of the hall that leads to a feature. The feature derives a class that says what it opens and when it has a red point,
/// and puts that on its place in the hall's template.
/// </summary>
public abstract class CityCenterButton : Component
{
    public Button ButtonClick = null!;
    public SceneObject GoRedPoint = null!;
    public Text TextName = null!;

    /// <summary>Whether the red point is shown.</summary>
    protected virtual bool HasNews => false;

    /// <summary>A button that is not offered leaves no gap.</summary>
    protected virtual bool IsOffered => true;

    /// <summary>Asks all properties again. An override may also set <see cref="TextName"/>.</summary>
    public virtual void Refresh()
    {
        SceneObject.SetActive(IsOffered);
        GoRedPoint.SetActive(IsOffered && HasNews);
    }

    protected abstract void Open();

    /// <summary>Subscribe <see cref="Refresh"/> to the feature's changes here.</summary>
    protected virtual void Listen()
    {
    }

    protected virtual void StopListening()
    {
    }

    protected sealed override void OnCreate()
    {
        ButtonClick.OnClick.Add(Open);
        Listen();
    }

    // The hall was hidden, behind the result of a match for example.
    protected sealed override void OnEnable() => GoRedPoint.SetActive(HasNews);

    protected sealed override void OnStart() => Refresh();

    protected sealed override void OnDestroy() => StopListening();
}
