namespace Vexmoor.Engine;

public sealed partial class Animator
{
    private float[] _values = [];

    public bool HasParameter(string name) => Controller?.IndexOf(name) >= 0;

    public float GetFloat(string name) => IndexOrLog(name) is >= 0 and int index ? _values[index] : 0f;

    public void SetBool(string name, bool value) => SetFloat(name, value ? 1f : 0f);

    public void SetInteger(string name, int value) => SetFloat(name, value);

    /// <summary>Stays set until a transition uses it.</summary>
    public void SetTrigger(string name) => SetFloat(name, 1f);

    public void ResetTrigger(string name) => SetFloat(name, 0f);

    /// <summary>Does nothing on an inactive object.</summary>
    public void SetFloat(string name, float value)
    {
        if (SceneObject.ActiveInHierarchy && IndexOrLog(name) is >= 0 and int index)
        {
            _values[index] = value;
        }
    }

    private int IndexOrLog(string name)
    {
        int index = Controller?.IndexOf(name) ?? -1;
        if (index < 0)
        {
            Log.Warning($"{this} has no parameter '{name}'.");
        }

        return index;
    }

    private void ResetParameters()
    {
        AnimatorParameter[] parameters = Controller?.Parameters ?? [];
        Array.Resize(ref _values, parameters.Length);
        for (int i = 0; i < parameters.Length; i++)
        {
            _values[i] = parameters[i].Default;
        }
    }

    /// <summary>When all conditions hold, the triggers among them are used up.</summary>
    private bool TryMeet(AnimatorCondition[] conditions)
    {
        foreach (AnimatorCondition condition in conditions)
        {
            if ((GetFloat(condition.Parameter).CompareTo(condition.Value) == condition.Sign) == condition.IsNegated)
            {
                return false;
            }
        }

        foreach (AnimatorCondition condition in conditions)
        {
            if (Controller!.IndexOf(condition.Parameter) is >= 0 and int index
                && Controller.Parameters[index].Kind == AnimatorParameterKind.Trigger)
            {
                _values[index] = 0f;
            }
        }
        return true;
    }
}
