namespace Vexmoor.Server;

public static class ActivityTables
{
    /// <summary>The event's row while it is switched on and within its dates, else null.</summary>
    public static ActivityGroupData? OpenEvent(this Tables tables, uint id, long nowSeconds) => tables.Get<ActivityGroupInfo>().Datas
        .FirstOrDefault(row => row.Id == id && row.Open
            && Calendar.SecondsOf(row.BeginTime) <= nowSeconds && nowSeconds <= Calendar.SecondsOf(row.EndTime));
}
