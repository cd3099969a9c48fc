/*
 * Fills one reusable cell with a note's author, level, text and time, and asks before deleting it.
 * UpdateItem binds the cell to a note and ClearItem releases it, so the note's id changes over the
 * cell's life while the board's stays the same.
 */
using Engine;
using Zell.GameData;
using Zell.Network;

namespace Zell.UI;

/// <summary>A note on a board. Only the home's owner can take it down.</summary>
sealed class BoardCellCtrl
{
    readonly SceneObject _UIRoot;
    readonly RolePortraits portraits;
    readonly Label _RoleName;
    readonly Label _RoleLv;
    readonly Label _RoleMessage;
    readonly Label _MsgTime;
    readonly long _BuildSrl;
    /// <summary>
    /// The note shown now, or 0 after ClearItem.
    /// </summary>
    long _BoardId;

    public BoardCellCtrl(SceneObject selfTran, SceneObject uiroot, long buildSrl)
    {
        _UIRoot = uiroot;
        _BuildSrl = buildSrl;
        portraits = new RolePortraits(selfTran, "PlayerLogo");
        _RoleName = selfTran.Find<Label>("PlayerName");
        _RoleLv = selfTran.Find<Label>("PlayerLv");
        _RoleMessage = selfTran.Find<Label>("MessageContent");
        _MsgTime = selfTran.Find<Label>("MessageTime");
        var delete = selfTran.Find<Button>("DeleteBtn");
        delete.Clicked = OnDelMsgClick;
        // Settled once, when the cell is made, as it depends on the home and not on the note.
        delete.Object.SetActive(NetData.Instance.HomeData?.OwnerId == NetData.Instance.MainPlayerData?.PlayerId);
    }

    public void UpdateItem(HomeBoardMsgData info)
    {
        _BoardId = info.mBoardId;
        portraits.Show(info.mRoleType, info.mRoleId);
        _RoleName.Plain = info.mRoleName;
        _RoleLv.Plain = LevelTexts.Of(info.mRoleLv);
        _RoleMessage.Plain = info.mMsgContent;
        _MsgTime.Plain = info.mMsgTime;
    }

    public void ClearItem() => _BoardId = 0;

    /// <summary>The cell may show another note by the time that the player says yes.</summary>
    void OnDelMsgClick()
    {
        // Copied to a local because the lambda would otherwise read the field at the time of the
        // answer, when it may be 0 or another note's id.
        var noteId = _BoardId;
        UIPopUpMessage.ShowMsgYesNo(
            _UIRoot, LocalData.Instance.GetString("txt_board_del_msg"),
            () => NetworkManager.Instance.MapProxy?.ProtoDeleteMessageOnBoardRequest(new() { srl = _BuildSrl, messageId = noteId }));
    }
}
