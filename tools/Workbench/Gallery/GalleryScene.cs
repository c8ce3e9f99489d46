namespace Vexmoor.Workbench;

/// <summary>
/// Something to look at with <c>./dev gallery</c> and <c>./dev shot</c>. A class <c>BoardMoor</c> or <c>BoardMoorScene</c> is
/// the scene "board-moor"; each of its public methods is a state that is shown after <see cref="Open"/>, the first by default.
/// Everything it puts into the scene is destroyed when it closes.
/// </summary>
public abstract class GalleryScene
{
    /// <summary>The same scene gives the same picture, unless <c>--seed</c> says otherwise.</summary>
    public const int UsualSeed = 7;

    /// <summary>Seconds that pass before a picture is taken.</summary>
    protected internal virtual float SettleSeconds => 0.5f;

    /// <summary>The size of a picture unless the command gives one.</summary>
    protected internal virtual (int Width, int Height) ShotSize => ScreenOptions.UsualSize;

    /// <summary>A sheet of samples is no screen of the game: the check looks at its log, but not at its layout.</summary>
    protected internal virtual bool IsSampleSheet => false;

    /// <summary>For states that take a second each, or are hundreds: a check of all scenes then opens only the first.</summary>
    protected internal virtual bool IsSlowToCheck => false;

    /// <summary>For a state that is reached as a player would reach it.</summary>
    protected internal Driver Driver { get; internal set; } = null!;

    /// <summary>States that come from data, beside the public methods; <see cref="ShowState"/> shows them.</summary>
    protected internal virtual IEnumerable<string> MoreStates => [];

    /// <summary>What <c>--seed</c> gave.</summary>
    protected internal int Seed { get; internal set; } = UsualSeed;

    protected internal virtual void Open()
    {
    }

    protected internal virtual void ShowState(string state)
    {
    }

    /// <summary>Undoes what outlives the scene's objects.</summary>
    protected internal virtual void Close()
    {
    }
}
