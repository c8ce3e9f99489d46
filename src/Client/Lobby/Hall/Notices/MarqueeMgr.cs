namespace Vexmoor.Client;

/// <summary>A line that scrolls across the screen, again and again for a time.</summary>
public sealed class MarqueeData
{
    public uint ID { get; init; }

    /// <summary>A text or its key.</summary>
    public string ShowContent { get; set; } = "";

    /// <summary>Seconds from one showing to the next.</summary>
    public uint IntervalCD { get; set; }

    /// <summary>The showings that are left.</summary>
    public long ShowTimes { get; set; }

    /// <summary>The real time of the last showing; none before the first.</summary>
    public double? PreShowTime { get; set; }

    /// <summary>In the server's seconds.</summary>
    public long StartTime { get; set; }

    /// <inheritdoc cref="StartTime"/>
    public long EndTime { get; set; }
}

/// <summary>Takes the server's marquees in turn, and hands the one that is due to <see cref="UIMarquee"/>.</summary>
public sealed class MarqueeMgr : AccountManager<MarqueeMgr>
{
    private const uint DefaultInterval = 5;

    private readonly List<MarqueeData> _queue = [];

    /// <summary>Whether marquees may show in the game's present state. Switching it off ends the one that runs.</summary>
    public bool IsShowMarquee
    {
        get;
        set
        {
            field = value;
            Scheduler.Instance.RemoveTask(CheckShowMarquee);
            if (value)
            {
                Scheduler.Instance.AddLoopTask(CheckShowMarquee);
            }
            else
            {
                UIMarquee.Hide();
            }
        }
    }

    public override void OnLogin(CSRspLogin login) => InitMarquees(login.Marquee);

    public override void Clear() => _queue.Clear();

    public void InitMarquees(CSDTMarquee? marquees)
    {
        _queue.Clear();
        foreach (CSDTMarqueeItem item in marquees?.Items ?? [])
        {
            AddMarquee(item.Id, item.StartTime, item.EndTime, item.Content, item.Frequency);
        }
    }

    /// <summary>Replaces one with the same id, which keeps the time of its last showing. An empty span is ignored.</summary>
    public void AddMarquee(uint id, long start, long end, string content, uint frequency)
    {
        if (end - start < 1)
        {
            return;
        }

        MarqueeData marquee = _queue.Find(held => held.ID == id) ?? new MarqueeData { ID = id };
        marquee.ShowContent = content;
        marquee.IntervalCD = frequency == 0 ? DefaultInterval : frequency;
        marquee.ShowTimes = Math.Max(1, (end - start) / marquee.IntervalCD);
        marquee.StartTime = start;
        marquee.EndTime = end;
        _queue.Remove(marquee);
        _queue.Add(marquee);
    }

    /// <summary>Looks at the head of the queue and puts it at the end. None when that one is not due.</summary>
    public MarqueeData? GetOnceMarqueeData()
    {
        if (_queue is not [var head, ..])
        {
            return null;
        }

        _queue.RemoveAt(0);
        long now = Util.GetSvrUtcTime();
        if (now > head.EndTime)
        {
            return null;
        }

        bool isDue = now >= head.StartTime && !(Time.Real - head.PreShowTime < head.IntervalCD);
        if (isDue)
        {
            head.ShowTimes--;
            head.PreShowTime = Time.Real;
        }

        if (head.ShowTimes > 0)
        {
            _queue.Add(head);
        }

        return isDue ? head : null;
    }

    private void CheckShowMarquee()
    {
        if (!UIMarquee.HasInstance && (HallMainState.IsInstanceActive || BattleState.IsInstanceActive)
            && GetOnceMarqueeData() is { } marquee)
        {
            UIMarquee.Open(marquee);
        }
    }

    [CsTcpMsgCallback(CSMsgID.NTF_MARQUEE)]
    private void NtfMarquee(CSTcpMsg msg)
    {
        if (msg.Ntf.Marquee is { } news)
        {
            AddMarquee(news.Id, news.StartTime, news.EndTime, news.Content, news.Frequency);
        }
    }

    [CsTcpMsgCallback(CSMsgID.NTF_REMOVE_MARQUEE)]
    private void NtfRemoveMarquee(CSTcpMsg msg)
    {
        if (msg.Ntf.RemoveMarquee is not { } removed)
        {
            return;
        }

        _queue.RemoveAll(marquee => marquee.ID == removed.Id);
        if (UIMarquee.HasInstance && UIMarquee.Instance.Data?.ID == removed.Id)
        {
            UIMarquee.Hide();
        }
    }
}
