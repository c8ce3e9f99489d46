using System.Collections;

namespace Vexmoor.Client;

/// <summary>Loads built-in textures in the background, one after another, and keeps them until it is told to forget them.</summary>
[AutoCreateSingleton]
public sealed class AsyncTextureLoader : MonoSingleton<AsyncTextureLoader>
{
    private readonly Dictionary<string, AsyncLoadInfo> _loadDict = [];
    private readonly List<string> _toLoadList = [];

    /// <summary>Calls back at once when the load is over already; with none for a missing texture.</summary>
    public void LoadTexture(string resKey, Action<Texture2D?> callback)
    {
        if (!_loadDict.TryGetValue(resKey, out AsyncLoadInfo? info))
        {
            _loadDict[resKey] = info = new AsyncLoadInfo();
            _toLoadList.Add(resKey);
        }

        if (info.Finish)
        {
            callback(info.Tex);
        }
        else
        {
            info.Callback += callback;
        }
    }

    /// <summary>Makes the texture the material's main one.</summary>
    public void LoadTexture(string resKey, Material? mat)
    {
        if (mat != null)
        {
            LoadTexture(resKey, texture => mat.IfAlive()?.MainTexture = texture);
        }
    }

    /// <summary>Those who still wait are never served.</summary>
    public void ClearAll()
    {
        _toLoadList.Clear();
        _loadDict.Clear();
    }

    /// <summary>Forgets the finished loads.</summary>
    public void UnloadUnused()
    {
        foreach (string key in _loadDict.Keys.Where(key => _loadDict[key].Finish).ToArray())
        {
            _loadDict.Remove(key);
        }
    }

    protected override void OnEnable() => StartRoutine(LoadForever());

    private IEnumerator LoadForever()
    {
        while (true)
        {
            while (_toLoadList.Count == 0)
            {
                yield return null;
            }

            string key = _toLoadList[0];
            AsyncResult<Asset> load = Assets.LoadAsync(key, typeof(Texture2D));
            load.Priority = 1;
            yield return load;
            _toLoadList.Remove(key);
            if (_loadDict.GetValueOrDefault(key) is { Finish: false } info)
            {
                info.HandOut(load.Result as Texture2D);
            }
        }
    }

    private sealed class AsyncLoadInfo
    {
        public Texture2D? Tex;
        public bool Finish;
        public Action<Texture2D?>? Callback;

        public void HandOut(Texture2D? texture)
        {
            (Finish, Tex) = (true, texture);
            Guarded.Call(Callback, texture);
            Callback = null;
        }
    }
}
