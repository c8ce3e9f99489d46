namespace Vexmoor.Engine;

/// <summary>Props and glows of a place that are moved together; the parts that turn for ever are a model of their own.</summary>
public sealed record SceneryLayer(string Name, ModelPlan Still, ModelPlan? Spinning, Glow[] Glows);
