/*
 * Fixes the result type of the generic callback under a plain name; binding and caching are
 * inherited.
 */
namespace Vexmoor.Core;

// The common signatures as plain classes, which templates can name.

public sealed class ObjectCallback : SerializableCallback<object?>;

/// <summary>
/// The bound method must be declared to return IDestructible itself, since return types are
/// compared for equality.
/// </summary>
public sealed class EngineObjectCallback : SerializableCallback<IDestructible?>;

public sealed class BoolCallback : SerializableCallback<bool>;

public sealed class StringCallback : SerializableCallback<string?>;

public sealed class IntCallback : SerializableCallback<int>;

public sealed class UintCallback : SerializableCallback<uint>;

public sealed class LongCallback : SerializableCallback<long>;

public sealed class UlongCallback : SerializableCallback<ulong>;

public sealed class FloatCallback : SerializableCallback<float>;

public sealed class DoubleCallback : SerializableCallback<double>;

/// <summary>
/// The first int is the caller's argument, the second the result.
/// </summary>
public sealed class IntIntCallback : SerializableCallback<int, int>;
