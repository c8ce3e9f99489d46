namespace Vexmoor.Client;

/// <summary>A red point with a count, which it asks for whenever it is shown and, if wanted, at intervals.</summary>
public sealed class UINumberRedPoint : Component
{
    public SceneObject Node = null!;
    public Text? TxtNumber;

    /// <summary>Seconds between two questions; 0 for none.</summary>
    public float Itvl;

    public int MaxNumber = 99;

    /// <summary>One that fails counts as 0.</summary>
    [Runtime]
    public Func<int>? Callback { get; set; }

    public void Refresh()
    {
        int count = 0;
        try
        {
            count = Callback?.Invoke() ?? 0;
        }
        catch (Exception exception)
        {
            Log.Exception(exception);
        }

        Node.SetActive(count > 0);
        TxtNumber?.Value = Math.Min(count, MaxNumber).ToCachedString();
    }

    protected override void OnEnable()
    {
        Refresh();
        if (Itvl > 0)
        {
            InvokeRepeating(Refresh, Itvl, Itvl);
        }
    }

    protected override void OnDisable() => CancelInvoke();
}
