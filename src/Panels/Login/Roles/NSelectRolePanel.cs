/*
 * Keeps a row of role entries, the chosen one among them and the figure rendered beside them. The
 * constructor opens the panel and wires its controls, but the row stays empty until InitRoleList
 * is called. A choice goes through OnRoleItemClicked to StartSlide, which stores the index, and
 * then to RefreshLayout, which switches the entries and hands the role to the camera. OnUpdate
 * moves the slide on and checks whether the loading picture may go. Subclasses decide which
 * buttons are visible and what they do.
 */
using System.Numerics;
using Engine;
using Wyx.Services;
using Zell.Character;
using Zell.GameData;
using Zell.Messages;
using Zell.Utils;

namespace Zell.UI;

/// <summary>A row of roles. The chosen one slides to the middle and stands beside the row in the flesh.</summary>
public abstract partial class NSelectRolePanel : NUISubController, IApplicationQuitPanel
{
    const int PictureSize = 1024;

    readonly SceneObject? myRoot;
    readonly ScrollView _RoleScrollView;
    readonly Table _RoleTable;
    readonly Camera_3DUICtrl _Camera3DUICtrl = new();
    /// <summary>
    /// TellReady measures from here: after more than 8 seconds it stops waiting for the figure.
    /// </summary>
    readonly double openTime = Time.Real;

    private protected NSelectRolePanel(SceneObject uiroot)
    {
        myRoot = UIUtiliy.Open(PathDef.CommonGroup.SelectRolePanel, uiroot);
        // If the panel cannot be opened, an empty object stands in for the lookups below, while
        // myRoot stays null and MoveFigure does nothing.
        var root = myRoot ?? new SceneObject("SelectRolePanel", uiroot);
        _UserNameInput = root.Find<InputField>("Input");
        _UserNameInput.Hint = LocalData.Instance.GetString("txt_InputName_Lab");
        _UserNameInput.Object.SetActive(false);
        _CreateBtn = Bind(root, "CreateBtn", "txt_create_role", OnCreateBtnClick);
        _CreateRestBtn = Bind(root, "CreateRestBtn", "txt_create_role", OnCreateBtnClick);
        _UseRestBtn = Bind(root, "UseRestBtn", "txt_UseRestBtn_Lab", OnUseRestBtnClick);
        _UnlockBtn = Bind(root, "UnlockBtn", "txt_create_role", OnUnlockBtnClick);
        _UseStateObj = Caption(root, "UseState", "Label", "txt_UseState_Lab");
        _RoleJobPanel = Caption(root, "RoleJobPanel", "SleepLeftTime", "txt_role_state_sleep");
        _Bg = root.Find<Sprite>("Bg");
        _Bg.Object.SetActive(false);
        root.Find<Button>("CreateRot").Dragged = OnCreateRot;
        var back = root.Find<Button>("RightTop/BtnClose");
        back.Clicked = OnBackBtnClick;
        back.Object.Find<Label>("CloseLabel").Text = LocalData.Instance.GetString("txt_Btnclose_lab");
        _RoleScrollView = root.Find<ScrollView>("RoleScrollView");
        _RoleTable = _RoleScrollView.Object.Find<Table>("Table");
        AddCtrl(_Camera3DUICtrl);
        _Camera3DUICtrl.OpenSelf(0, PictureSize, PictureSize);
        root.Find<Picture>("CharacterTex").Texture = _Camera3DUICtrl.RenderResult;
    }

    protected InputField _UserNameInput { get; }

    protected SceneObject _CreateBtn { get; }

    protected SceneObject _CreateRestBtn { get; }

    protected SceneObject _UseRestBtn { get; }

    protected SceneObject _UnlockBtn { get; }

    protected SceneObject _UseStateObj { get; }

    protected SceneObject _RoleJobPanel { get; }

    protected Sprite _Bg { get; }

    /// <summary>The entries of the row in their order.</summary>
    protected List<NRoleBase> mlRolePofiles { get; } = [];

    /// <summary>
    /// Set by StartSlide. It can point past the end, as index 0 does in an empty row, so Selected
    /// looks it up in a way that gives null instead of throwing.
    /// </summary>
    protected int _SelectedRoleIdx { get; private set; }

    /// <summary>The role that the chosen entry shows; null for none.</summary>
    protected PlayerProperty? Selected => mlRolePofiles.ElementAtOrDefault(_SelectedRoleIdx)?.RoleData;

    public override void OnUpdate()
    {
        base.OnUpdate();
        Slide();
        TellReady();
    }

    public virtual void AppQuit() => _Camera3DUICtrl.DestroyCamera();

    public virtual void CloseSelf()
    {
        _Camera3DUICtrl.DestroyCamera();
        myRoot?.Destroy();
    }

    /// <summary>Fills the row.</summary>
    /// <param name="bInit">The roles are new ones; otherwise the row ends with one that nobody knows yet.</param>
    public void InitRoleList(IReadOnlyList<PlayerProperty> lInfo, bool bInit)
    {
        mlRolePofiles.Clear();
        foreach (var info in lInfo.Where(info => info.csvData.iCanInitCreate >= 1))
        {
            // The index is the number of entries so far, not the position in lInfo, and has to
            // match the place in mlRolePofiles. If the second of three roles is filtered out, the
            // third becomes Role_1 with index 1.
            if (AddEntry(info.csvData.sProfileUIPath, $"Role_{mlRolePofiles.Count}") is not { } entry)
                continue;

            var role = new NRoleItem(entry, mlRolePofiles.Count, OnRoleItemClicked);
            role.ResetContent(info);
            mlRolePofiles.Add(role);
        }

        if (!bInit && AddEntry(PathDef.SelecteRole.RoleItemUnknown, "Role_unknown") is { } unknown)
            mlRolePofiles.Add(new NRoleBase(unknown, mlRolePofiles.Count, OnRoleItemClicked));
        // The layout has to be done before the first choice, because StartSlide reads the entry's
        // position to work out how far to move.
        _RoleTable.Reposition();
        _RoleScrollView.ResetPosition();
        // Also runs for an empty row: StartSlide then takes a distance of 0. The call is virtual,
        // so a subclass's override takes part in filling the row.
        OnRoleItemClicked(0);
    }

    public virtual void OnRoleItemClicked(int idx)
    {
        // While a slide is under way StartSlide refuses, and both the selection and the layout
        // stay as they are.
        if (StartSlide(idx))
            RefreshLayout();
    }

    /// <summary>
    /// Starts no slide, so it can also be called by itself to hand the chosen role to the camera
    /// again, as SelectRoleController does after a reconnection.
    /// </summary>
    public void RefreshLayout()
    {
        for (var i = 0; i < mlRolePofiles.Count; i++)
            mlRolePofiles[i].SetActive(i == _SelectedRoleIdx);
        if (_SelectedRoleIdx < mlRolePofiles.Count)
            _Camera3DUICtrl.ResetPlayer(Selected);
    }

    /// <summary>Moves the figure to the right, out of the way of a longer row.</summary>
    protected void MoveFigure(float by)
    {
        // The shift is added to the present position, so calls add up: twice 100 moves the parts
        // by 200. They move together to keep the drag area over the figure.
        foreach (var part in (ReadOnlySpan<string>)["CharacterTex", "Shade", "CreateRot"])
            myRoot?.Find(part)?.Transform.LocalPosition += new Vector3(by, 0, 0);
    }

    /// <summary>
    /// The constructor has already given this and the handlers below to the buttons. A click
    /// reaches the subclass's override, or does nothing where there is none.
    /// </summary>
    protected virtual void OnBackBtnClick()
    {
    }

    protected virtual void OnCreateBtnClick()
    {
    }

    protected virtual void OnUseRestBtnClick()
    {
    }

    protected virtual void OnUnlockBtnClick()
    {
    }

    static void OnCreateRot(Vector2 delta) => WyxGameService.messageBus.Post(new UIMsg(UIMsg.MsgCode.OnCharacterModelRotate, delta));

    static SceneObject Bind(SceneObject root, string name, string captionKey, Action clicked)
    {
        root.Find<Button>(name).Clicked = clicked;
        return Caption(root, name, "Label", captionKey);
    }

    /// <summary>
    /// Writes the label's text, then hides and returns the object above it: for "UseState/Label"
    /// that is UseState. Whatever is set up through here or Bind therefore starts hidden until a
    /// subclass shows it.
    /// </summary>
    static SceneObject Caption(SceneObject root, string name, string label, string key)
    {
        var caption = root.Find<Label>($"{name}/{label}");
        caption.Text = LocalData.Instance.GetString(key);
        caption.Object.Parent?.SetActive(false);
        return caption.Object.Parent ?? caption.Object;
    }

    /// <summary>
    /// Gives null if the element cannot be opened; InitRoleList then adds nothing to the row.
    /// </summary>
    SceneObject? AddEntry(string path, string name)
    {
        if (UIUtiliy.Open(path, _RoleTable.Object) is not { } entry)
            return null;

        entry.Name = name;
        entry.GetOrAdd<DragScroll>().View = _RoleScrollView;
        return entry;
    }
}
