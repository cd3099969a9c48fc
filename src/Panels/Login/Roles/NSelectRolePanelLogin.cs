/*
 * Lets a new player pick a role, adjust its looks and name it, then asks the server to create it.
 * The constructor fills the row with roles fresh from the character table. Clicks and keys change
 * the selection or the role's colours, and OnUpdate keeps the create button's text in step with
 * the name. The button and submitting the name field both end in OnCreateBtnClick, which checks
 * the input before Create sends the request.
 */
using System.Text;
using CSV;
using Engine;
using Game.ServerCore.pb;
using Wyx.Services;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;
using Zell.Scene;

namespace Zell.UI;

/// <summary>Lets a new player choose who to be.</summary>
public sealed class NSelectRolePanelLogin : NSelectRolePanel
{
    readonly SceneObject screen;
    readonly string proposedName;

    /// <summary>The name on the button that goes ashore: whoever has typed it at the start only confirms it here.</summary>
    string? shownName;

    public NSelectRolePanelLogin(SceneObject uiroot) : base(uiroot)
    {
        screen = uiroot;
        AccountLogin.Hesitant = null;
        _UserNameInput.Submitted = OnCreateBtnClick;
        // Kept as the starting value, so that HasChosen can tell a changed name from one that was
        // only proposed.
        _UserNameInput.Text = proposedName = GameDefine.LoginSDK ? "" : AccountLogin.LastAccount;
        ShowCreation(true);
        // Ends by choosing entry 0 through the override below, which decides again whether the
        // creation controls are shown.
        InitRoleList(
            [.. CSVCharacter.DataList.Where(row => row.iCanInitCreate == 1).Select(row => new NetDisplayInfo(row.iRoleType))], true);
    }

    /// <summary>Somebody here no longer looks or is called as he was when the panel opened.</summary>
    bool HasChosen => _UserNameInput.Text != proposedName || mlRolePofiles.Exists(entry => entry.RoleData is NetDisplayInfo role
        && (role.HairId != role.csvData.iHairColor || role.BodyId != role.csvData.iBodyColor || role.Country != LocalData.UnitedNationId));

    public override void OnUpdate()
    {
        base.OnUpdate();
        ShowName(_UserNameInput.Text.Trim());
        if (!InputField.IsAnySelected || mlRolePofiles.ElementAtOrDefault(_SelectedRoleIdx) is not NRoleItem card)
            return;

        // Goes round the row: from the last of four entries, (3 + 1) % 4 leads back to 0. The
        // count cannot be 0 here, since a card was just found.
        if (Input.Current.WentDown(Key.Tab))
            OnRoleItemClicked((_SelectedRoleIdx + 1) % mlRolePofiles.Count);
        else if (Input.Current.WentDown(Key.Up))
            card.TakeNextHair();
        else if (Input.Current.WentDown(Key.Down))
            card.TakeNextSkin();
    }

    public override void OnRoleItemClicked(int idx)
    {
        base.OnRoleItemClicked(idx);
        // Runs even if the slide was refused; the selection has not moved then, so the answer is
        // the same as before.
        ShowCreation(Selected is NetDisplayInfo { csvData.iCanInitCreate: > 0 });
    }

    protected override void OnBackBtnClick()
    {
        if (HasChosen)
            UIPopUpMessage.ShowMsgYesNo(screen, LocalData.Instance.GetString("txt_role_leave"), GoBack);
        else
            GoBack();
    }

    protected override void OnCreateBtnClick()
    {
        // An entry without a role gets a message, whereas a role that cannot be created is passed
        // over silently below.
        if (Selected is null)
        {
            Refuse("txt_not_opening");
            return;
        }

        if (Selected is not NetDisplayInfo { csvData.iCanInitCreate: > 0 } role)
            return;

        var typed = _UserNameInput.Text;
        var name = typed.ReplaceLineEndings("").Trim();
        if (name.Length == 0)
            Refuse("txt_select_null");
        else if (Encoding.Unicode.GetByteCount(typed) > LocalData.PlayerNameMax)
            Refuse("txt_nickname_too_long");
        else
            Create(role, name);
    }

    static void GoBack()
    {
        AccountLogin.Hesitant = AccountLogin.LastAccount;
        LoadingSceneComponent.StartLoad(LoadingConfig.login);
    }

    static void Refuse(string key) => AccountLogin.ShowBox(UINetMsgData.code_selectRole_empty, key);

    /// <summary>
    /// The hair style comes from the table, since the card offers no choice of it; colours and
    /// country come from the role, where the card has stored them.
    /// </summary>
    static void Create(NetDisplayInfo role, string name)
    {
        WyxGameService.messageBus.Post(UIMsg.NetWait_START);
        NetworkManager.Instance.LoginProxy?.ProtoCreatePlayerRequest(new ProtoCreatePlayerRequest
        {
            roleId = role.RoleType,
            name = name,
            playerHairStyle = role.csvData.iHairStyle,
            playerHairColorId = role.HairId,
            playerBodyColorId = role.BodyId,
            contry = role.Country,
        });
    }

    void ShowName(string name)
    {
        // Called on each update, so an unchanged name stops here. shownName starts as null, so
        // even an empty name sets the text the first time.
        if (name == shownName)
            return;

        shownName = name;
        var texts = LocalData.Instance;
        _CreateBtn.Find<Label>("Label").Text = name == "" ? texts.GetString("txt_create_role") : texts.Format("txt_create_role_as", name);
    }

    void ShowCreation(bool isShown)
    {
        _UserNameInput.Object.SetActive(isShown);
        // Selecting the field lets the player type at once; OnUpdate heeds its keys only while an
        // input field is selected.
        if (isShown)
            Pointer.Current.Select(_UserNameInput.Object);
        _CreateBtn.SetActive(isShown);
    }
}
