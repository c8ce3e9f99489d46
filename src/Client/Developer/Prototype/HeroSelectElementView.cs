/*
 * Shows one hero for choice and asks the battle manager for it on a click.
 */
namespace Vexmoor.Client;

/// <summary>One hero that the prototype offers.</summary>
public sealed class HeroSelectElementView : Component
{
    public SceneObject m_heroShowContent = null!;
    public ModelView m_heroShowPoint = null!;
    public Text m_heroShowName = null!;
    public Text m_heroDescribe = null!;
    public Button m_SelectButton = null!;

    private string _heroId = "";

    public void Show(string heroId)
    {
        m_heroShowName.Value = _heroId = heroId;
        m_heroDescribe.Value = "这是一个测试英雄";
        m_heroShowPoint.Show(GameEditorHelp.HeroKey(heroId));
        m_heroShowContent.SetActive(true);
    }

    /// <summary>
    /// Added once; the handler reads the id at the click, so a later Show changes what the button
    /// creates without a new handler.
    /// </summary>
    protected override void OnCreate() => m_SelectButton.OnClick.Add(() => BattleManager.Instance?.SelfCreatNewChessman(_heroId));
}
