using System.Collections;

namespace Vexmoor.Client;

internal static class ProgressLooks
{
    /// <summary>Shows the object anew, so that its effect or motion plays from the start.</summary>
    public static void Replay(this SceneObject shown)
    {
        shown.SetActive(false);
        shown.SetActive(true);
    }

    /// <summary>Shows a player's avatar; without a known skin, the usual one.</summary>
    public static void ShowAvatar(this ModelView view, uint skinId) =>
        view.Show(skinId != 0 && GoodsData.GetModelPath(skinId, bHigh: true) is { Length: > 0 } path
            ? path
            : CityBackModel.DefaultModelPath);

    /// <summary>One entry for each kind of item.</summary>
    public static IEnumerable<GoodsData> AsGoods(this IEnumerable<Award> awards) => awards.GroupBy(award => award.Id)
        .Select(kind => GoodsData.Create(kind.Key, (int)kind.Sum(award => award.Count))).OfType<GoodsData>();

    /// <summary>Writes a change of rating with its sign, in the colour of gain or loss.</summary>
    public static void ShowChange(this Text label, long change)
    {
        label.Value = change < 0 ? $"{change}" : $"+{change}";
        label.Color = Theme.Color(change < 0 ? "mark.bad" : "mark.good");
    }

    /// <summary>A routine that counts from 0 to an amount.</summary>
    public static IEnumerator Count(uint amount, float seconds, Action<uint> show)
    {
        for (float time = 0; time < seconds; time += Time.Delta)
        {
            show((uint)(amount * time / seconds));
            yield return null;
        }

        show(amount);
    }
}
