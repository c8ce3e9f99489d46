namespace Vexmoor.Client;

/// <summary>A chain of tasks, of which one stage is shown at a time.</summary>
public sealed class BPTaskSeriesData(uint series)
{
    private readonly List<BPTaskData> _items = [];

    public uint Series => series;

    public int AllStage => _items.Count;

    /// <summary>The first stage that is not claimed, else the last.</summary>
    public BPTaskData? CurShowTask => _items.Find(task => !task.IsGot) ?? _items.LastOrDefault();

    /// <summary>A second row of a stage gives the task of the first.</summary>
    public BPTaskData AddTaskData(PassportTaskData data)
    {
        if (_items.Find(task => task.BaseData.CondGroup == data.CondGroup) is not { } stage)
        {
            stage = new BPTaskData(data, this);
            _items.Add(stage);
        }

        return stage;
    }

    /// <summary>Numbers the stages along their links, and puts them in that order.</summary>
    public void SortTask()
    {
        uint before = 0;
        for (int stage = 1; stage <= AllStage && _items.Find(task => task.BaseData.PreCondGroup == before) is { } next; stage++)
        {
            next.Stage = stage;
            before = next.BaseData.CondGroup;
        }

        _items.Sort((a, b) => a.Stage.CompareTo(b.Stage));
    }
}
