/*
 * Stores a value and, when an unequal one is set, stores it first and then passes it to the
 * subscribers.
 */
namespace Vexmoor.Client;

/// <summary>A value that tells when it changes.</summary>
public sealed class CommonAttr<T>
{
    public event Action<T?>? ValueChangeCallback;

    public T? Value
    {
        get;
        set
        {
            if (!EqualityComparer<T?>.Default.Equals(field, value))
            {
                Guarded.Call(ValueChangeCallback, field = value);
            }
        }
    }
}
