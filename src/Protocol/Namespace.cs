namespace Vexmoor.Protocol;

/// <summary>Keeps the namespace in being until the project has its first type.</summary>
public static class ProtocolNamespace;
