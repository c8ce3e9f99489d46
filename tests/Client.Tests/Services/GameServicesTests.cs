/*
 * Stops the services while a pooled object is in use, then starts them again and asks for a sound,
 * a sprite, a texture and a text.
 */
namespace Vexmoor.Client.Tests;

public sealed class GameServicesTests : ClientTest
{
    [Fact]
    public void AStopLeavesNothingAndTheNextStartServesEveryKindOfKey()
    {
        GameObjectPoolMgr.Alloc("Common/AudioManager");
        GameServices.Stop();
        // Looks through every loaded scene, so a leftover root shows up wherever it sits.
        Assert.Equal(["UICamera"], Scene.Loaded.SelectMany(scene => scene.Roots).Select(root => root.Name));

        GameServices.Start();
        Assert.NotNull(AudioManager.Instance.GetAudioClip("Sound/UI/chessbuy"));
        Assert.NotNull(UIAtlasManager.Instance.LoadSprite("icon/mail"));
        Assert.NotNull(UIAtlasManager.Instance.LoadTexture("season-1"));
        Assert.Equal("Cancel", Localization.GetText("Common_Cancel"));
        Assert.Empty(Errors);
    }
}
