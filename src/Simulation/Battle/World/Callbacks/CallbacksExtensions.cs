/*
 * Runs the handlers of a callback list one after another, with a public overload for each handler
 * signature. An overload packs its arguments into a tuple, or passes a single one as it is, and
 * hands them to a private Each with a static lambda that unpacks them. Both forms of Each end in
 * the same loop, which walks the snapshot held by the list's enumerator, so handlers may subscribe
 * or unsubscribe meanwhile. A ref argument stays outside the tuple, so the handlers work on the
 * caller's own variable.
 */
namespace Vexmoor.Simulation;

/// <summary>
/// Calls every handler of a list. A handler that throws is logged and the others still run: screens listen here too, and a fault
/// of theirs must not leave one client's match half-changed.
/// </summary>
public static class CallbacksExtensions
{
    public static void Invoke(this in Callbacks<Action> list) => Each(list, 0, static (handler, _) => handler());

    public static void Invoke<T1>(this in Callbacks<Action<T1>> list, T1 a) => Each(list, a, static (handler, x) => handler(x));

    public static void Invoke<T1, T2>(this in Callbacks<Action<T1, T2>> list, T1 a, T2 b) =>
        Each(list, (a, b), static (handler, x) => handler(x.a, x.b));

    public static void Invoke<T1, T2, T3>(this in Callbacks<Action<T1, T2, T3>> list, T1 a, T2 b, T3 c) =>
        Each(list, (a, b, c), static (handler, x) => handler(x.a, x.b, x.c));

    public static void Invoke<T1, T2, T3, T4>(this in Callbacks<Action<T1, T2, T3, T4>> list, T1 a, T2 b, T3 c, T4 d) =>
        Each(list, (a, b, c, d), static (handler, x) => handler(x.a, x.b, x.c, x.d));

    public static void Invoke(this in Callbacks<CureCallbackFunction> list,
        Entity source, ComUnit unit, uint group, long delta, long over) =>
        Each(list, (source, unit, group, delta, over), static (handler, x) => handler(x.source, x.unit, x.group, x.delta, x.over));

    public static void Invoke(this in Callbacks<RecoverCallbackFunction> list,
        ComUnit unit, Entity source, uint group, long delta, long over) =>
        Each(list, (unit, source, group, delta, over), static (handler, x) => handler(x.unit, x.source, x.group, x.delta, x.over));

    public static void Invoke(this in Callbacks<DamageChessmanPlayerCallbackFunction> list, ComUnit unit, IAvatarView avatar) =>
        Each(list, (unit, avatar), static (handler, x) => handler(x.unit, x.avatar));

    public static void Invoke(this in Callbacks<DamageCallbackFunction> list, Entity source, ComUnit target, ref AttackInfo info) =>
        Each(list, (source, target), ref info, static (handler, x, ref hit) => handler(x.source, x.target, ref hit));

    public static void Invoke(this in Callbacks<SufferCallbackFunction> list, Entity sufferer, Entity attacker, ref AttackInfo info) =>
        Each(list, (sufferer, attacker), ref info, static (handler, x, ref hit) => handler(x.sufferer, x.attacker, ref hit));

    public static void Invoke(this in Callbacks<AttackModifier> list, ComUnit target, ref AttackInfo info) =>
        Each(list, target, ref info, static (handler, x, ref hit) => handler(x, ref hit));

    public static void Invoke(this in Callbacks<UnitBeAttackCallbackFunc> list, ComUnit unit, ref AttackInfo info) =>
        Each(list, unit, ref info, static (handler, x, ref hit) => handler(x, ref hit));

    /// <summary>
    /// Handlers run in order of subscription, each sees the target that the one before it left, and
    /// the caller gets the last one written.
    /// </summary>
    public static void Invoke(this in Callbacks<FindTargetModifier> list, ComUnit own, ref ComUnit target) =>
        Each(list, own, ref target, static (handler, x, ref chosen) => handler(x, ref chosen));

    private delegate void RefCall<in THandler, in TArgs, TRef>(THandler handler, TArgs args, ref TRef value);

    private static void Each<THandler, TArgs>(in Callbacks<THandler> list, TArgs args, Action<THandler, TArgs> call)
        where THandler : Delegate
    {
        if (!list.IsEmpty)
        {
            // The delegate itself travels as the ref value, because a static lambda cannot capture
            // it; so both forms share one loop without a closure.
            Each(list, args, ref call, static (handler, x, ref plain) => plain(handler, x));
        }
    }

    private static void Each<THandler, TArgs, TRef>(
        in Callbacks<THandler> list, TArgs args, ref TRef value, RefCall<THandler, TArgs, TRef> call)
        where THandler : Delegate
    {
        if (list.IsEmpty)
        {
            return;
        }

        // Leaving the loop, even by an exception, disposes the enumerator and so takes this call's
        // snapshot off the thread's stack. If the first of three handlers removes the third, the
        // third still runs this time.
        foreach (THandler handler in list)
        {
            // Inside the loop, so that a throw ends only its own handler. What that handler had
            // already written to the ref value stays, and the next one starts from it.
            try
            {
                call(handler, args, ref value);
            }
            catch (Exception exception)
            {
                Log.Exception(exception);
            }
        }
    }
}
