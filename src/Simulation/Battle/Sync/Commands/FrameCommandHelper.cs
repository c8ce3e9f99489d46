namespace Vexmoor.Simulation;

/// <summary>Makes commands, sends them to the running match, and turns them into operations of the wire and back.</summary>
public static class FrameCommandHelper
{
    private static readonly Dictionary<SEQTYPE, Type> Classes = TypeFactory.GetTypes(typeof(FrameCommand))
        .Where(type => CommandTypeAttribute.Get(type) != CommandTypeAttribute.None)
        .ToDictionary(CommandTypeAttribute.Get);

    private static uint HostId => BattleContext.Current?.HostPlayer?.ID ?? 0;

    private static IFrameSynchr? RunningClock => BattleContext.Current?.FrameSynchr is { IsStarted: true } clock ? clock : null;

    /// <summary>A new command of the wire type; null when the type has none.</summary>
    public static IFrameCommand? Alloc(SEQTYPE type) => TypeFactory.CreateInstance(Classes.GetValueOrDefault(type)) as IFrameCommand;

    /// <summary>A command of this client's player for their own board.</summary>
    public static T CreatHostCommand<T>() where T : IFrameCommand, new() => new() { PlayerID = HostId, PlayerControlID = HostId };

    /// <summary>A command of this client's player for the board that is shown.</summary>
    public static T CreateLockPlayerCommand<T>() where T : IFrameCommand, new() =>
        new() { PlayerID = HostId, PlayerControlID = Presenter.Current.LockPlayer?.ID ?? 0 };

    /// <summary>Without a running match the command is dropped.</summary>
    public static void Send(IFrameCommand command)
    {
        if (command != null)
        {
            RunningClock?.SendCommand(command);
        }
    }

    /// <summary>The callback hears the result when the command has run; without a running match it hears of the failure at once.</summary>
    public static void Send(IFrameCommand command, Action<IFrameCommand, CommandExecResult> callback)
    {
        if (command == null || RunningClock is not { } clock)
        {
            Answer(callback, command, CommandExecResult.Fail);
            return;
        }

        command.ClientSeqId = clock.GenerateClientSeqId();
        clock.AddCommandCallback(command.ClientSeqId, callback);
        clock.SendCommand(command);
    }

    /// <summary>On the wire, PlayerID names the controlled player; the server adds the sender.</summary>
    public static SeqData ToSeqData(IFrameCommand command)
    {
        var data = new SeqData { Type = command.SeqType, Seq = command.ClientSeqId, PlayerID = command.PlayerControlID };
        command.Pack(data);
        return data;
    }

    public static IFrameCommand? FromSeqData(SeqData data, uint senderId)
    {
        if (Alloc(data.Type) is not { } command)
        {
            return null;
        }

        command.PlayerID = senderId;
        command.ClientSeqId = data.Seq;
        command.PlayerControlID = data.PlayerID;
        command.Unpack(data);
        return command;
    }

    internal static void Answer(Action<IFrameCommand, CommandExecResult> callback, IFrameCommand command, CommandExecResult result)
    {
        try
        {
            callback?.Invoke(command, result);
        }
        catch (Exception exception)
        {
            Log.Exception(exception);
        }
    }
}
