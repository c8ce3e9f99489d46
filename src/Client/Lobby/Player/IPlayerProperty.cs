/*
 * Stores the local player's counters as longs in one array and announces each write through an
 * event. Reads and writes all pass the same range check, so an unknown id never reaches the array.
 * Setting and adding both end in the internal SetProperty.
 */
namespace Vexmoor.Client;

/// <summary>The ids of the local player's counters.</summary>
public static class PropertyType
{
    public const int FIGHT_PROPERTY_MIN = 1;
    public const int PROPERTY_LEVEL = 1;
    public const int PROPERTY_EXP = 2;
    public const int PROPERTY_SETNAMECOUNT = 3;
    public const int PROPERTY_WEEKCANDYCOUNT = 4;
    public const int PROPERTY_MAXWEEKCANDYCOUNT = 5;
    public const int PROPERTY_FANSCOUNT = 6;
    public const int PROPERTY_WEEKEXPCOUNT = 7;
    public const int PROPERTY_MAXWEEKEXPCOUNT = 8;
    public const int PROPERTY_MAXPVPCOMBAT = 9;
    /// <summary>
    /// Exclusive bound: valid ids run from 1 to 45, which makes 45 slots at indexes 0 to 44. A new
    /// id must stay below it.
    /// </summary>
    public const int PROPERTY_MAX = 46;
    public const int PROPERTY_COUNT = PROPERTY_MAX - FIGHT_PROPERTY_MIN;
}

public interface IProperty
{
    long GetProperty(int prop);

    void SetProperty(int prop, long value);

    void AddProperty(int prop, long value);
}

/// <summary>The local player's counters, by <see cref="PropertyType"/>. Other ids read as 0 and cannot be set.</summary>
public sealed class IPlayerProperty : IProperty
{
    private readonly long[] _values = new long[PropertyType.PROPERTY_COUNT];

    /// <summary>With id, old and new value; also when both are the same.</summary>
    public event Action<int, long, long>? OnIPropertyChange;

    public long GetProperty(int prop) => Exists(prop) ? _values[prop - 1] : 0;

    public void SetProperty(int prop, long value) => SetProperty(prop, value, GetProperty(prop));

    /// <summary>
    /// With a level of 3, adding 2 stores 5 and raises (1, 3, 5).
    /// </summary>
    public void AddProperty(int prop, long value) => SetProperty(prop, GetProperty(prop) + value);

    /// <summary>Raises nothing.</summary>
    public void ClearProperty() => Array.Clear(_values);

    /// <summary>
    /// The caller names the old value that listeners hear, and it is not compared with the stored
    /// one. The new value is stored first, so a listener that reads the counter already gets it.
    /// </summary>
    internal void SetProperty(int prop, long value, long reportedOldValue)
    {
        if (Exists(prop))
        {
            _values[prop - 1] = value;
            OnIPropertyChange?.Invoke(prop, reportedOldValue, value);
        }
    }

    private static bool Exists(int prop) => prop is >= PropertyType.FIGHT_PROPERTY_MIN and < PropertyType.PROPERTY_MAX;
}
