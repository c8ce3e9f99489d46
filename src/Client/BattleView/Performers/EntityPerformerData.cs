namespace Vexmoor.Client;

/// <summary>Authoring data that says which kind of performer a model gets.</summary>
public interface IEntityPerformerData
{
    Type? GetPerformarType();

    string GetConfigPath(string objName);

    EntityPerformerData GetDataAsset();
}

/// <summary>The authoring data of a plain <see cref="EntityPerformer"/>, which has no file of settings.</summary>
public class EntityPerformerData : IEntityPerformerData
{
    public virtual Type? GetPerformarType() => typeof(EntityPerformer);

    public virtual string GetConfigPath(string objName) => "";

    public EntityPerformerData GetDataAsset() => this;
}
