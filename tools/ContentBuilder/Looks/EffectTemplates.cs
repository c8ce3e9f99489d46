/*
 * Turns the entries under "effects" into template markup. Each effect gets a player, and one whose
 * "at" is "shot" also gets a bullet that wraps a second player. BattleLooks supplies sound, run-up
 * and rail, and the arch where it lists one.
 */
using System.Text.Json;
using System.Xml.Linq;

namespace Vexmoor.ContentBuilder;

/// <summary>"Effect/name" plays an effect with its sound; "Bullet/name" is the model of a bullet that flies as that effect.</summary>
public sealed class EffectTemplates(RecipeBook book, BattleLooks looks)
{
    /// <summary>Long enough for the longest trail to fade.</summary>
    private const float LingerSeconds = 0.5f;

    public IEnumerable<(string Key, XElement Markup)> All()
    {
        foreach (JsonProperty effect in book["effects"].Fields())
        {
            yield return ($"Effect/{effect.Name}", Player(effect.Name, effect.Name));
            if (effect.Value.Field("at").Text() == "shot")
            {
                yield return ($"Bullet/{effect.Name}", Bullet(effect.Name));
            }
        }
    }

    private XElement Player(string effect, string name) => new(
        nameof(EffectPlayer), new XAttribute("name", name), new XAttribute("effect", effect),
        new XElement($"With.{nameof(BattleEffect)}", new XAttribute("sound", looks.SoundOf(effect)),
            new XAttribute("runUp", looks.RunUps.GetValueOrDefault(effect)), new XAttribute("isRail", looks.Rails.Contains(effect))));

    /// <summary>
    /// The inner player must be named "Shot", because the "shot" attribute refers to it as "#Shot".
    /// </summary>
    private XElement Bullet(string effect) => new(
        nameof(BulletPerformer), new XAttribute("shot", "#Shot"), new XAttribute("arch", ArchOf(effect)),
        new XAttribute("extAliveTime", LingerSeconds), Player(effect, "Shot"));

    /// <summary>
    /// An arch in BattleLooks wins. Otherwise the first step of any skill whose "id" is this effect
    /// gives it, so later steps with the same effect have no say.
    /// </summary>
    private float ArchOf(string effect) => looks.Arches.TryGetValue(effect, out float arch)
        ? arch
        : book["skills"].Fields().SelectMany(skill => skill.Value.Field("steps").Items())
            .FirstOrDefault(step => step.Field("id").Text() == effect).Field("arch").Number();
}
