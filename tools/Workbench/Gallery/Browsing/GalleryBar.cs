/*
 * Keeps one exhibit open at a time and lets dropdowns and keys swap it. A choice in either
 * dropdown leads to Show, which closes the old exhibit, brings the dropdowns into line and opens
 * the new one. Page Up and Page Down take the same way, as Turn sets a dropdown's value.
 */
namespace Vexmoor.Workbench;

/// <summary>The bar above the gallery's pages: chooses the scene or template, and its state.</summary>
public sealed class GalleryBar : Component, IUpdate
{
    private readonly Exhibit[] _exhibits = [.. Exhibit.Scenes, .. Exhibit.Templates];
    private Dropdown _pages = null!;
    private Dropdown _states = null!;
    private Exhibit? _shown;

    public static GalleryBar Create()
    {
        SceneObject bar = Assets.Load<Template>("Gallery/Bar")!.Instantiate();
        // Closing an exhibit destroys the objects of its scene, and the bar has to outlast that.
        bar.MoveToScene(Scene.Persistent);
        return bar.AddComponent<GalleryBar>();
    }

    public void Show(Exhibit exhibit, string? state)
    {
        // Must come before Open: Close stops the game services, which the new scene would
        // otherwise lose.
        _shown?.Close();
        _shown = exhibit;
        // Silently, since the change handlers call Show themselves and would open the exhibit
        // again.
        _pages.SetSilently(Array.IndexOf(_exhibits, exhibit));
        _states.Options = [.. exhibit.States];
        // IndexOf gives -1 for a null state, which becomes 0.
        _states.SetSilently(Math.Max(0, Array.IndexOf(exhibit.States, state)));
        _states.SceneObject.SetActive(exhibit.States.Length > 1);
        exhibit.Open(state);
    }

    public void Update()
    {
        if (Input.WentDown(Key.PageDown))
        {
            Turn(1);
        }

        if (Input.WentDown(Key.PageUp))
        {
            Turn(-1);
        }

        // Only the bar's child is hidden, so this component goes on updating and Home can bring it
        // back.
        if (Input.WentDown(Key.Home) && Input.TypingArea is null && Transform.GetChild(0).SceneObject is var bar)
        {
            bar.SetActive(!bar.ActiveSelf);
        }
    }

    protected override void OnDestroy() => _shown?.Close();

    protected override void OnCreate()
    {
        _pages = Transform.FindDescendant("Pages")!.GetComponent<Dropdown>()!;
        _states = Transform.FindDescendant("States")!.GetComponent<Dropdown>()!;
        _pages.Options = [.. _exhibits.Select(exhibit => exhibit.Name)];
        _pages.OnValueChanged.Add(index => Show(_exhibits[index], _exhibits[index].FindState(null)));
        _states.OnValueChanged.Add(index => Show(_shown!, _shown!.States[index]));
        Transform.FindDescendant("Language")!.GetComponent<Button>()!.OnClick.Add(SpeakNextLanguage);
    }

    private static void SpeakNextLanguage()
    {
        SystemLanguage[] offered = [.. Localization.Instance.GetSupportLanguages().Select(entry => entry.Language)];
        int present = Array.IndexOf(offered, Localization.Instance.CurrentLanguageType);
        // Wraps from the last language to the first; a present one that is not offered gives -1,
        // and so the first too.
        Localization.Instance.SetLanguage(offered[(present + 1) % offered.Length]);
    }

    /// <summary>Goes through the states of a page, then on to the next page.</summary>
    private void Turn(int step)
    {
        // With three states, a step of 1 from state 2 gives 3, which is out of range and turns the
        // page. Going back from state 0 turns to the previous page, at its first state.
        if (_states.Value + step is >= 0 and int state && state < _shown!.States.Length)
        {
            _states.Value = state;
        }
        else
        {
            _pages.Value = (_pages.Value + step + _exhibits.Length) % _exhibits.Length;
        }
    }
}
