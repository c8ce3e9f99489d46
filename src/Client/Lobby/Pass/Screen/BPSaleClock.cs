namespace Vexmoor.Client;

/// <summary>Follows a sale of the Golden Pass for money, and shows how long it lasts if it has an end.</summary>
public sealed class BPSaleClock : Component, IUpdate
{
    /// <summary>The first of these that runs counts.</summary>
    public ACTIVITYTYPE[] Types = [];

    public SceneObject TimeObj = null!;
    public Text EndTimeTxt = null!;

    private long _second;

    /// <summary>The sale has begun or ended.</summary>
    public event Action? Changed;

    public PassportChargeData? Sale { get; private set; }

    /// <summary>"25:01:01": the hours go beyond a day.</summary>
    public static string TimeText(long seconds) => $"{seconds / 3600:D2}:{seconds / 60 % 60:D2}:{seconds % 60:D2}";

    public void Update()
    {
        if (_second != Util.GetSvrUtcTime())
        {
            Refresh();
        }
    }

    public void Refresh()
    {
        PassportChargeData? before = Sale;
        _second = Util.GetSvrUtcTime();
        Sale = Types.Select(BattlePassportMgr.Instance.GetPassportChargeDataByType).FirstOrDefault(sale => sale != null);
        TimeObj.SetActive(Sale is { IsNever: false });
        if (Sale is { IsNever: false })
        {
            EndTimeTxt.Value = TimeText(Sale.EndTime - _second);
        }

        if (Sale != before)
        {
            Changed?.Invoke();
        }
    }
}
