namespace Vexmoor.Client;

/// <summary>A developer's panel of labelled inputs. It outlives changes of the scene.</summary>
public class DebugPanel : Component
{
    public DebugDataSetElement m_DataSetElement = null!;
    public Transform m_Content = null!;
    public DragMovePos Handle = null!;

    /// <summary>The panel that was created last.</summary>
    protected static DebugPanel? Latest { get; private set; }

    public virtual void Init()
    {
    }

    /// <summary>Leaves only the handle, which opens the panel again.</summary>
    public void Fold()
    {
        Handle.Obj_Active.SetActive(false);
        Handle.SceneObject.SetActive(true);
    }

    public void CreatDataSetElement(string name, string value, DebugDataSetElement.InputType inputType, Action<string> callback)
    {
        SceneObject row = m_DataSetElement.SceneObject.Clone(m_Content);
        row.GetComponent<DebugDataSetElement>()!.Install(name, value, inputType, callback);
        row.Transform.ResetLocal();
        row.Name = name;
        row.SetActive(true);
    }

    /// <summary>A row with a button. An input that the action cannot read or use is answered with an example.</summary>
    protected void AddButton(string label, string example, Action<string> action) =>
        CreatDataSetElement(label, example, DebugDataSetElement.InputType.Button, text =>
        {
            try
            {
                action(text);
            }
            catch (Exception exception) when (exception is FormatException or OverflowException)
            {
                UIPopupTips.Show(Localization.GetText("Developer_BadInput", example));
            }
        });

    protected override void OnCreate()
    {
        Latest = this;
        if (Transform.Parent == null)
        {
            SceneObject.MoveToScene(Scene.Persistent);
        }
    }

    protected override void OnStart() => Init();
}
