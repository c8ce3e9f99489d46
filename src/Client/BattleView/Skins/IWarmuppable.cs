namespace Vexmoor.Client;

/// <summary>A component that loads ahead what it will show, when its template is warmed up.</summary>
public interface IWarmuppable
{
    void Warmup();
}
