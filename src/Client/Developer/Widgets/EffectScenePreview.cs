/*
 * Steps through a list of effect prefabs and keeps one instance alive at a time. Arrow keys and
 * dropdown both end in Change, which swaps the instance and brings label and dropdown into line.
 * The dropdown's options keep the order of PrefabPaths, as both share CurNumber as their index.
 */
namespace Vexmoor.Client;

/// <summary>Shows one effect of a list at the world's origin. The left arrow key steps on, the right one back.</summary>
public sealed class EffectScenePreview : Component, IUpdate
{
    public string EffectPrefabsRoot = "Assets/ArtResources/Effect/Prefabs";
    public List<string> PrefabPaths = [];
    public Text TextCurEffect = null!;
    public Dropdown PrefabPathDropDown = null!;

    public int CurNumber { get; private set; }

    public SceneObject? CurEffectInstGo { get; private set; }

    public void Update()
    {
        if (Input.WentDown(Key.Left))
        {
            Change(1);
        }
        else if (Input.WentDown(Key.Right))
        {
            Change(-1);
        }
    }

    public void Change(int step)
    {
        if (PrefabPaths.Count == 0)
        {
            return;
        }

        // Adding the count keeps a step back from going negative: with 5 paths, 0 - 1 + 5 gives 4,
        // the last.
        CurNumber = (CurNumber + step + PrefabPaths.Count) % PrefabPaths.Count;
        CurEffectInstGo?.Destroy();
        CurEffectInstGo = SkinUtility.LoadAndInstantiate(PrefabPaths[CurNumber], 0, null);
        TextCurEffect.Value = PrefabPaths[CurNumber];
        PrefabPathDropDown.SetSilently(CurNumber);
    }

    public void Play()
    {
        // Switching off and on reruns whatever the effect starts on activation.
        CurEffectInstGo.IfAlive()?.SetActive(false);
        CurEffectInstGo.IfAlive()?.SetActive(true);
    }

    protected override void OnStart()
    {
        PrefabPathDropDown.Options = [.. PrefabPaths.Select(path => path.Replace(EffectPrefabsRoot + "/", ""))];
        // Turns the chosen index into a step: choosing 4 while 1 is shown steps by 3.
        PrefabPathDropDown.OnValueChanged.Add(chosen => Change(chosen - CurNumber));
        Change(0);
    }

    protected override void OnDestroy() => CurEffectInstGo?.Destroy();
}
