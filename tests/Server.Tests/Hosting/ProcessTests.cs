/*
 * Runs the server as a process of its own and talks to it over sockets, to check what can't be
 * seen from inside one process: being killed, sharing a folder, and Ctrl+C. Every test starts its
 * programs on one temporary folder, waits for the invitation that tells how to connect, and ends
 * them before the folder is deleted. Two programs on the same folder are either a restart that
 * must find what was saved, or a rival that must be turned away.
 */
using System.Runtime.InteropServices;

namespace Vexmoor.Server.Tests;

public sealed class ProcessTests : IDisposable
{
    /// <summary>
    /// Far more cards than can be sold before the server is killed, so the selling ends by the cut
    /// and not for want of goods.
    /// </summary>
    private const uint Cards = 1_000_000;
    private const uint ExperienceCard = 3001;
    private const int Interrupt = 2;

    private static readonly HttpClient Http = new();

    private readonly string _folder = Directory.CreateTempSubdirectory("vexmoor-server-").FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    /// <summary>
    /// Kills the server in the middle of a run of sales and compares what a second one finds with
    /// the answers received. The sale under way at the cut may have been kept without its answer
    /// arriving, so after 25 answers 25 or 26 are right. Candy must match the cards exactly, or a
    /// sale was kept by half.
    /// </summary>
    [Fact]
    public async Task AServerThatIsKilledHasKeptEverySaleThatItAnsweredAndNoHalfOne()
    {
        CSReqLogin login = Requests.NewLogin();
        // Without this option, SetResult could run the rest of the test, which ends the server,
        // inside the selling loop.
        var enoughSold = new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously);
        Task<(long Cards, long Candy)> selling;
        long candyBefore;
        using (var server = new ServerProgram(_folder))
        {
            Invitation invitation = server.WaitForInvitation();
            using SocketClient first = await SocketClient.ToHall(invitation, Http);
            CSRspLogin account = (await first.Request(login)).Login;
            candyBefore = CountOf(account, Inventory.Candy);
            await server.Process.StandardInput.WriteLineAsync($"give {account.Id} {ExperienceCard} {Cards}");
            // The gift closes Ann's connection, so the selling needs a new one and a new login.
            await first.Closed;

            selling = SellUntilCut(await SocketClient.ToHall(invitation, Http), login, enoughSold);
            // Also goes on if the selling breaks off early, where waiting for the twentieth sale
            // alone would hang.
            await Task.WhenAny(enoughSold.Task, selling);
        }

        (long cards, long candy) = await selling;
        using var again = new ServerProgram(_folder);
        using SocketClient line = await SocketClient.ToHall(again.WaitForInvitation(), Http);
        CSRspLogin kept = (await line.Request(login)).Login;
        long sold = Cards - CountOf(kept, ExperienceCard);
        Assert.InRange(sold, Math.Max(20, cards), cards + 1);
        Assert.Equal(candyBefore + sold * (candy / cards), CountOf(kept, Inventory.Candy));
    }

    /// <summary>
    /// A request to retire is taken note of but must not cut anybody off: the open line is still
    /// answered, and the server ends once that line is closed.
    /// </summary>
    [Fact]
    public async Task AServerForGamesHoldsItsFolderAndEndsOnlyWhenItIsIdle()
    {
        var folder = new ServerFolder(_folder);
        folder.AddThisGame();
        // Four mebibytes of x stand for a log that has grown large. The last check allows no x
        // before "Stopped", so the old content must have left this file.
        File.WriteAllText(folder.LogFile, new string('x', 4 << 20));
        using var server = new ServerProgram(_folder, "--for-games");
        using SocketClient line = await SocketClient.ToHall(server.WaitForInvitation(), Http);

        using var second = new ServerProgram(_folder);
        Assert.Contains("already runs", await second.Process.StandardError.ReadToEndAsync());

        Directory.Delete(Path.Combine(_folder, "Games"), recursive: true);
        folder.AskToRetire();
        SpinWait.SpinUntil(() => !folder.IsAskedToRetire);
        Assert.Equal(RESULT.SUCCESS, (await line.Request(new CSReqHeart())).ErrCode);

        line.Dispose();
        await server.Process.WaitForExitAsync();
        Assert.Equal((0, null), (server.Process.ExitCode, folder.ReadRunning()));
        Assert.Matches("^[^x]+Stopped", File.ReadAllText(folder.LogFile));
    }

    [Fact]
    public async Task CtrlCEndsARunningMatchOnlyWhenItIsPressedTwice()
    {
        if (OperatingSystem.IsWindows())
        {
            // Only the console itself sends it there.
            return;
        }

        // Tests that run in the background ignore it, and the server would with them.
        SetSignalHandler(Interrupt, handler: 0);
        using var server = new ServerProgram(_folder);
        using SocketClient line = await SocketClient.ToHall(server.WaitForInvitation(), Http);
        await line.Request(Requests.NewLogin());
        await line.Request(new CSReqPvp());
        await line.Hear(CSMsgID.NTF_PVP);

        PressCtrlC();
        string? said;
        do
        {
            said = await server.Process.StandardOutput.ReadLineAsync();
        }
        while (said?.Contains("press Ctrl+C again") == false);

        Assert.Equal(RESULT.SUCCESS, (await line.Request(new CSReqHeart())).ErrCode);
        PressCtrlC();
        await server.Process.WaitForExitAsync();
        Assert.Equal(0, server.Process.ExitCode);

        void PressCtrlC() => SendSignal(server.Process.Id, Interrupt);
    }

    [DllImport("libc", EntryPoint = "signal")]
    private static extern nint SetSignalHandler(int signal, nint handler);

    [DllImport("libc", EntryPoint = "kill")]
    private static extern int SendSignal(int process, int signal);

    /// <summary>
    /// Sums over entries, as one item may be listed in several, and gives 0 if it is missing.
    /// </summary>
    private static long CountOf(CSRspLogin login, uint id) => login.Items.Where(item => item.Id == id).Sum(item => item.Count);

    /// <summary>
    /// Sells one card at a time until the connection breaks, which shows as an IOException. Both
    /// totals grow only after an answer, so they count confirmed sales. It takes over the
    /// connection and closes it.
    /// </summary>
    private static async Task<(long Cards, long Candy)> SellUntilCut(SocketClient line, CSReqLogin login, TaskCompletionSource enoughSold)
    {
        using SocketClient owned = line;
        await line.Request(login);
        (long cards, long candy) = (0, 0);
        try
        {
            while (true)
            {
                CSRspBody answer = await line.Request(new CSReqSellItem { Items = { new CSDTItem { Id = ExperienceCard, Count = 1 } } });
                candy += answer.SellItem.Awards.Single().Count;
                // Tests for exactly 20, because a second SetResult would throw.
                if (++cards == 20)
                {
                    enoughSold.SetResult();
                }
            }
        }
        catch (IOException)
        {
            return (cards, candy);
        }
    }
}
