namespace Vexmoor.Client;

/// <summary>A stored set of sprites that are asked for by name.</summary>
public sealed class SpriteTable : Asset, IDescribedAsset
{
    /// <summary>Of two with the same name the later counts.</summary>
    public Sprite?[] Sprites = [];

    private Dictionary<string, Sprite>? _byName;

    public void RebuildTable()
    {
        _byName = [];
        foreach (Sprite? sprite in Sprites)
        {
            if (sprite is { IsAlive: true })
            {
                _byName[sprite.Name] = sprite;
            }
        }
    }

    public Sprite? GetSprite(string spriteName)
    {
        if (_byName == null)
        {
            RebuildTable();
        }

        return _byName!.GetValueOrDefault(spriteName);
    }
}
