namespace Vexmoor.Core;

/// <summary>A record that the <see cref="JsonMapper"/> tells before it is written and after its own fields were read.</summary>
public interface ISerializationHooks
{
    void OnBeforeSerialize();

    void OnAfterDeserialize();
}
