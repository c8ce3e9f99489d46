namespace Vexmoor.Client;

/// <summary>An object of the scene that can be clicked. It needs a collider.</summary>
public class SceneButton : Component
{
    /// <summary>By the name of their object; of two with one name the later counts.</summary>
    public static Dictionary<string, SceneButton> SceneButtonDict { get; } = [];

    public virtual void OnActionClick()
    {
    }

    protected override void OnCreate()
    {
        var callback = new InputCallback { ClickCallBack = OnActionClick };
        InputListenerManager.RegisterInputEvent(SceneObject, callback, InputListenerManager.PriorityType.SceneObj);
        SceneButtonDict[Name] = this;
    }

    protected override void OnDestroy()
    {
        InputListenerManager.UnInputRegister(SceneObject);
        foreach ((string name, SceneButton button) in SceneButtonDict)
        {
            if (button == this)
            {
                SceneButtonDict.Remove(name);
            }
        }
    }
}
