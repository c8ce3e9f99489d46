namespace Vexmoor.Client;

/// <summary>Gives a model that is put together in code the performer that its authoring data names.</summary>
public sealed class EntityDataConfigure : Component
{
    [Runtime]
    public IEntityPerformerData? Configure { get; set; }

    public Type? ConfigureType => Configure?.GetPerformarType();

    /// <summary>The performer on this object, added when it is missing. None when the data names no kind of performer.</summary>
    public EntityPerformer? AddEntityPerformer() => ConfigureType is { } type && type.IsAssignableTo(typeof(EntityPerformer))
        ? (EntityPerformer)(SceneObject.GetComponent(type) ?? SceneObject.AddComponent(type))
        : null;

    /// <inheritdoc cref="AddEntityPerformer"/>
    public EntityPerformer? CreatEntityPerformer() => AddEntityPerformer();
}
