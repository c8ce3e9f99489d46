namespace Vexmoor.Client;

/// <summary>The field for a player's name, with its die: "Lobby/Login/NameField".</summary>
public sealed class NameField : Component
{
    public InputField inputName = null!;

    /// <summary>Whoever wants another name just types it.</summary>
    public void OnClickRandomName()
    {
        inputName.Value = RandomRoleName.GetOneRandomName();
        inputName.SelectAll();
    }

    public void OnInputFiledValueChange(string typed)
    {
        string clean = string.Concat(typed.Where(NameRules.Allows));
        inputName.HasError = false;
        if (clean != typed)
        {
            inputName.SetSilently(clean);
        }
    }

    /// <summary>The name as it may be sent. For one that may not, the player is told why, and it gives none.</summary>
    public string? Check()
    {
        string name = SelfPlayerInfo.Instance.MakeUserNameLegal(inputName.Value);
        string? fault = SelfPlayerInfo.Instance.CheckUserNameError(name);
        if (fault == null && Util.IsExistBadWords(name))
        {
            fault = "SetName_4";
            inputName.SetSilently(name);
        }

        if (fault == null)
        {
            return name;
        }

        inputName.HasError = true;
        UIPopupTips.ShowLocalized(fault);
        return null;
    }

    protected override void OnCreate() => inputName.CharacterLimit = (int)CfgDataMgr.Instance.CommonCfgInfo.UserNameMaxLen;
}
