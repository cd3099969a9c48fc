using System.Numerics;
using CSV;
using Engine;
using Zell.GameData;
using Zell.Utils;

namespace Zell.UI;

/// <summary>Lists on the world map those of the player's people who rest at home.</summary>
public sealed class GetRestRoleTipContainerCtrl : INUICtrl
{
    readonly List<GetRestRoleTipItemCtrl> mRestRolesList = [];

    public GetRestRoleTipContainerCtrl(SceneObject targetTr)
    {
        var table = targetTr.Find<Table>("Table");
        var state = NetData.Instance;
        table.Transform.LocalPosition = new Vector3(-18, 212, 0);
        foreach (var role in LocalData.Instance.DefaultCharacters.Values)
        {
            if (role.iRoleType != state.MainPlayerData?.RoleType && state.MyHomeData?.GetRestRole(role.iRoleType) is not null)
                mRestRolesList.Add(new GetRestRoleTipItemCtrl(table.Object, role));
        }
        table.Reposition();
    }

    public void OnUpdate() => UpdateList();

    public void UpdateList()
    {
        foreach (var row in mRestRolesList)
            row.OnUpdate();
    }
}

/// <summary>The stamina of somebody who rests, and how long he still sleeps. The row goes when he does.</summary>
public sealed class GetRestRoleTipItemCtrl
{
    readonly SceneObject mMyRoot;
    readonly Label _StaminaValue;
    readonly Label _SleepRemainTime;
    readonly Sprite _StaminaBar;
    readonly CSVCharacter role;
    (int Stamina, int Minutes) shown = (-1, -1);

    public GetRestRoleTipItemCtrl(SceneObject parentTr, CSVCharacter role)
    {
        this.role = role;
        mMyRoot = UIUtiliy.Make(PathDef.MainCity.GetRestRoleTipItemPre, parentTr);
        _StaminaValue = mMyRoot.Find<Label>("StaminaValue");
        _SleepRemainTime = mMyRoot.Find<Label>("RestRemainTime");
        _StaminaBar = mMyRoot.Find<Sprite>("StaminaForce");
        InitRestRole();
        OnUpdate();
    }

    public int mRestRoleId => role.iRoleType;

    public void OnUpdate()
    {
        var person = NetData.Instance.MyHomeData?.GetRestRole(mRestRoleId);
        mMyRoot.SetActive(person is not null);
        if (person is null)
            return;

        var now = (Stamina: person.CurPhysicalPower, Minutes: person.LeftSleepTime < 1 ? -1 : person.LeftSleepTime / 60);
        if (now == shown)
            return;

        shown = now;
        var texts = LocalData.Instance;
        _StaminaValue.Text = texts.Format("txt_stamina", now.Stamina, role.iMaxStamina);
        _StaminaBar.Fill = (float)now.Stamina / Math.Max(1, role.iMaxStamina);
        _SleepRemainTime.Text =
            now.Minutes < 0 ? "" : $"{texts.GetString("txt_role_state_sleeping")}: {Tools.FormatTime_CN_hm(person.LeftSleepTime)}";
    }

    void InitRestRole()
    {
        mMyRoot.Find<Label>("NameLab").Text = role.sName;
        if (NetData.Instance.MyHomeData?.GetRestRole(mRestRoleId) is { } person)
            RoleLogos.Show(mMyRoot, "CharacterLogo", new RestRoleDisplayInfo(person));
    }
}
