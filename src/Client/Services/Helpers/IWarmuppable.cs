namespace Vexmoor.Client;

/// <summary>A component that has something to load before its first use.</summary>
public interface IWarmuppable
{
    void Warmup();
}
