namespace Vexmoor.Client;

/// <summary>
/// Where cards were seen last: a figure of theirs went a moment ago, or the player holds one. The next figure sets out from there.
/// </summary>
public sealed class FormerPlaces
{
    /// <summary>Long enough for the next figure to load.</summary>
    private const double KeptSeconds = 0.3;

    private readonly List<(ChessmanCardData Card, Vector3 Place, double Until)> _left = [];
    private readonly List<(ChessmanCardData Card, SceneObject Figure)> _held = [];

    /// <param name="place">In the scene.</param>
    public void Note(ChessmanCardData card, Vector3 place)
    {
        _left.RemoveAll(static old => old.Until < Time.Now);
        _left.Add((card, place, Time.Now + KeptSeconds));
    }

    /// <summary>Has the figure stand for the card, as long as it is shown, until <see cref="LetGo"/>.</summary>
    public void Hold(ChessmanCardData card, SceneObject figure) => _held.Add((card, figure));

    public void LetGo(ChessmanCardData card)
    {
        if (FindHeld(card) is { } place)
        {
            Note(card, place);
        }

        for (int i = _held.Count - 1; i >= 0; i--)
        {
            if (_held[i].Card == card)
            {
                _held.RemoveAt(i);
            }
        }
    }

    public Vector3? FindHeld(ChessmanCardData card)
    {
        foreach ((ChessmanCardData held, SceneObject figure) in _held)
        {
            if (held == card && figure.ActiveInHierarchy)
            {
                return figure.Transform.Position;
            }
        }

        return null;
    }

    /// <summary>None for a card that was not seen.</summary>
    public Vector3? Find(ChessmanCardData card)
    {
        if (FindHeld(card) is { } held)
        {
            return held;
        }

        for (int i = _left.Count - 1; i >= 0; i--)
        {
            if (_left[i].Card == card && _left[i].Until >= Time.Now)
            {
                return _left[i].Place;
            }
        }

        return null;
    }
}
