namespace Vexmoor.Core;

/// <summary>Something that is set up after its construction and torn down before it is dropped.</summary>
public interface IInitializable
{
    void Initialize();

    void Uninitialize();
}

/// <summary>The form of <see cref="IInitializable"/> whose set-up takes six arguments.</summary>
public interface IInitializable<in T1, in T2, in T3, in T4, in T5, in T6>
{
    void Initialize(T1 arg1, T2 arg2, T3 arg3, T4 arg4, T5 arg5, T6 arg6);

    void Uninitialize();
}
