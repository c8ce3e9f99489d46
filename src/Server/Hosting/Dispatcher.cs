/*
 * Routes a request to the method marked for its id and sends one answer back. The table of
 * handlers is built at construction, where a method whose signature does not fit its message stops
 * the start. Serve runs the checks and the call inside one transaction. On success the answer goes
 * out after the commit; on a refusal Serve puts the error into the same answer object and sends it
 * itself.
 */
using System.Reflection;
using Google.Protobuf;
using Google.Protobuf.Reflection;

namespace Vexmoor.Server;

/// <summary>Runs each request in one transaction, and answers every one.</summary>
internal sealed class Dispatcher(Features features, World world)
{
    private readonly Dictionary<CSMsgID, Handler> _handlers =
        Features.With<HandlesAttribute>().ToDictionary(found => found.Attribute.Id, found => new Handler(found.Method, found.Attribute));

    public void Serve(Line line, CSTcpMsg request)
    {
        CSTcpMsg answer = BattleRelay.AnswerTo(request, RESULT.SUCCESS);
        Handler? handler = _handlers.GetValueOrDefault(request.Head.MsgId);
        Refusal? refusal = world.Transact(() =>
        {
            // The login check comes first, so a line without an account gets AUTHENTIC_FAIL even
            // for an id that has no handler.
            Refuse.If(line.AccountId == null && handler?.BeforeLogin != true, RESULT.AUTHENTIC_FAIL);
            Refuse.If(handler == null, RESULT.FUNCTION_NOT_OPEN);
            // Queued before the handler runs, hence ahead of whatever the handler queues itself.
            // The lambda holds the answer object, so the body that is set below goes out with it.
            world.AfterCommit(() => line.Send(answer));
            object? body = features.Call(handler.Method, [.. handler.Parameters.Select(type => ArgumentOf(type, handler, line, request))]);
            handler.Answer?.Accessor.SetValue(answer.Rsp, body ?? Empty(handler.Answer));
        });
        if (refusal == null)
        {
            return;
        }

        answer.Rsp.ErrCode = refusal.Code;
        answer.Rsp.ErrMsg = refusal.Text;
        handler?.Answer?.Accessor.SetValue(answer.Rsp, refusal.Body);
        line.Send(answer);
    }

    private static IMessage Empty(FieldDescriptor field) => field.MessageType.Parser.ParseFrom(ByteString.Empty);

    private object ArgumentOf(Type type, Handler handler, Line line, CSTcpMsg request)
    {
        if (type == typeof(Player))
        {
            // AccountId is set here: Serve has checked it, and the constructor bars a Player from
            // handlers that run before the login.
            return world.Open(line.AccountId!);
        }

        // An unset body reads as null and becomes an empty message, so handlers need no null
        // check. Request is not null here, as the constructor accepts no other parameter types
        // than the line, the player and the request's body.
        return type == typeof(Line) ? line : handler.Request!.Accessor.GetValue(request.Req) ?? Empty(handler.Request);
    }

    private sealed class Handler
    {
        public Handler(MethodInfo method, HandlesAttribute handles)
        {
            Method = method;
            BeforeLogin = handles.BeforeLogin;
            Parameters = [.. method.GetParameters().Select(parameter => parameter.ParameterType)];
            Request = MessageRegistry.FieldOf(handles.Id);
            CSMsgID answer = MessageRegistry.ResponseTo(handles.Id);
            Answer = MessageRegistry.FieldOf(answer);

            // A null entry matches no parameter, so a missing body or BeforeLogin simply takes
            // that type off the list.
            Type?[] allowed = [typeof(Line), Request?.MessageType.ClrType, BeforeLogin ? null : typeof(Player)];
            if (Parameters.Except(allowed).Any() || (method.ReturnType != typeof(void) && method.ReturnType != Answer?.MessageType.ClrType))
            {
                throw new StartException($"{method.DeclaringType?.Name}.{method.Name} does not fit {handles.Id}, which takes "
                    + $"{Request?.MessageType.Name ?? "no body"} and gives {Answer?.MessageType.Name ?? "no body"}. "
                    + (Enum.IsDefined(answer)
                        ? $"Both need a line in BodyFields: {handles.Id} and {answer}."
                        : $"Its answer has no id yet: {$"{handles.Id}".Replace("REQ_", "RSP_")} = {(int)answer}."));
            }
        }

        public MethodInfo Method { get; }

        public bool BeforeLogin { get; }

        public Type[] Parameters { get; }

        public FieldDescriptor? Request { get; }

        public FieldDescriptor? Answer { get; }
    }
}
