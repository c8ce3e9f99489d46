namespace Vexmoor.Engine;

/// <summary>Keeps the namespace in being until the project has its first type.</summary>
public static class EngineNamespace;
