/*
 * Checks that downloads resume, start over or are shared as they should, against a loopback server
 * that sends queued answers. When the queue is empty, the server sends the rest of the file from
 * the byte asked for. Fetch hands a job to FileDownloadMgr, and _ends collects the events that
 * close the jobs.
 */
using System.Collections.Concurrent;

namespace Vexmoor.Client.Tests;

public sealed class FileDownloadTests : ClientTest
{
    /// <summary>
    /// The values differ by position and wrap after 255, so a part joined at the wrong place is
    /// noticed.
    /// </summary>
    private static readonly byte[] Whole = [.. Enumerable.Range(0, 300).Select(i => (byte)i)];
    private static readonly byte[] ErrorPage = new byte[40];

    /// <summary>
    /// Concurrent, because the server takes answers and notes offsets on a worker.
    /// </summary>
    private readonly ConcurrentQueue<HttpAnswer> _answers = new();
    private readonly ConcurrentQueue<int> _askedFrom = new();
    private readonly LoopbackServer _server;
    private readonly List<string> _ends = [];

    public FileDownloadTests() => _server = new LoopbackServer((_, from) =>
    {
        _askedFrom.Enqueue(from);
        return _answers.TryDequeue(out HttpAnswer? answer) ? answer : new HttpAnswer(206, Whole, from);
    });

    public override void Dispose()
    {
        _server.Dispose();
        base.Dispose();
    }

    /// <summary>
    /// The second text lists the first byte of each request. After a cut at 100 the next one asks
    /// from 100. An error page keeps that part, while an answer that does not fit it leads to a new
    /// start at 0.
    /// </summary>
    [Theory]
    [InlineData("cut", "0 100")]
    [InlineData("cut, error page, whole", "0 100 100")]
    [InlineData("cut, past the end", "0 100 0")]
    [InlineData("cut, another file", "0 100 0")]
    [InlineData("cut, another part", "0 100 0")]
    [InlineData("empty", "0 0")]
    public void AGoodFileStaysUntilTheNewOneIsWhole(string answers, string askedFrom)
    {
        foreach (string answer in answers.Split(", "))
        {
            _answers.Enqueue(answer switch
            {
                "cut" => new HttpAnswer(206, Whole, CutAt: 100),
                "error page" => new HttpAnswer(503, ErrorPage),
                "past the end" => new HttpAnswer(416, ErrorPage),
                "another file" => new HttpAnswer(206, new byte[200], From: 100),
                "another part" => new HttpAnswer(206, Whole, From: 50),
                "empty" => new HttpAnswer(200, []),
                _ => new HttpAnswer(200, Whole),
            });
        }

        File.WriteAllText(Path.Combine(Home, "a"), "good");
        while (!_ends.Contains(NotiConst.UPDATE_FINISH_ONE))
        {
            // Checked before each attempt, so no failed one may have touched the old file.
            Assert.Equal("good", File.ReadAllText(Path.Combine(Home, "a")));
            _ends.Clear();
            Fetch("a");
            FramesUntil(() => _ends.Count > 0);
        }

        Assert.Equal(Whole, File.ReadAllBytes(Path.Combine(Home, "a")));
        Assert.Equal(askedFrom, string.Join(' ', _askedFrom));
    }

    [Fact]
    public void JobsShareADownloadOnlyWhenTheyWantTheSameFileInTheSamePlace()
    {
        Fetch("a");
        Fetch("a");
        Fetch("b");
        FramesUntil(() => _ends.Count == 3);

        // The two jobs for "a" share one request and "b" needs its own, yet all three report their
        // end.
        Assert.Equal(2, _server.Paths.Count);
        Assert.All(["a", "b"], name => Assert.Equal(Whole, File.ReadAllBytes(Path.Combine(Home, name))));
    }

    private void Fetch(string target) => FileDownloadMgr.Instance.AddEvent(new ThreadEvent
    {
        Key = NotiConst.UPDATE_DOWNLOAD,
        evParams = [_server.Address + "/file", Path.Combine(Home, target)],
        Callback = end => _ends.Add(end.evName),
    });
}
