/*
 * Shows a home's notice board and sends new notes to the server. The panel hosts the list and
 * clears the board's mark for new notes on closing. The list draws from the board's own
 * BoardMsgList: ShowAgain sorts it and resets the recycled cells, which fetch their note by row
 * number. Opening shows the notes already held, then asks the server, and a RefreshBoardCell
 * message draws the list again.
 */
using Engine;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;
using Zell.Scene;
using Zell.Utils;

namespace Zell.UI;

/// <summary>A home's notice board beside the player's bags.</summary>
public sealed class BoardPanelController(SceneObject uiroot, NetHomeBuildBoard board)
    : BuildingPanelCtrl<BoardMessageCtrl>(
        uiroot, PathDef.BuildProduction.BoardWidget, (side, _) => new BoardMessageCtrl(side, uiroot, board), buildSrl: board.BuildSrl)
{
    /// <summary>Notes that came while the panel was open have been seen.</summary>
    public override void CloseSelf()
    {
        base.CloseSelf();
        if (!board.HasNewMsg)
            return;

        // Cleared before the scene is told to update the building, so that the update finds the
        // new state.
        board.HasNewMsg = false;
        HomeSceneContainer.UpdateBuildState(board.BuildSrl);
    }
}

/// <summary>The notes on a board, the newest first, and a line to write one.</summary>
public sealed class BoardMessageCtrl : IBuildingInfoCtrl
{
    /// <summary>In bytes of UTF-16.</summary>
    const int MaxBoardMsg = 70;
    const int _WrapCacheRowNum = 7;

    readonly SceneObject _SelfTran;
    readonly InputField _BoardInput;
    readonly NetHomeBuildBoard _BuildBoard;
    readonly RecycledList<BoardCellCtrl> list;

    public BoardMessageCtrl(SceneObject selftran, SceneObject uiroot, NetHomeBuildBoard buildBoard)
    {
        _SelfTran = selftran;
        _BuildBoard = buildBoard;
        _BoardInput = selftran.Find<InputField>("NameInput");
        // Submitting the input field and clicking the button share one handler.
        _BoardInput.Submitted = selftran.Find<Button>("LeaveMessageBtn").Clicked = OnSendBoardMsgClick;
        _BoardInput.Object.SetActive(!IsRaided);
        selftran.Find("LeaveMessageBtn")!.SetActive(!IsRaided);
        // Rows index the live list, so its order and the count given to Reset must match whenever
        // a cell is filled.
        list = new(
            selftran.Find<MultiWrapContent>("ScrollView/Grid"), PathDef.BuildProduction.BoardCell, _WrapCacheRowNum,
            cell => new BoardCellCtrl(cell, uiroot, buildBoard.BuildSrl),
            (cell, row) => cell.UpdateItem(buildBoard.BoardMsgList[row]),
            cell => cell.ClearItem());
    }

    /// <summary>A raider reads, and leaves no note.</summary>
    static bool IsRaided => NetData.Instance.HomeData is RobNetHomeLand;

    public void OpenSelf()
    {
        ShowAgain();
        // In a raid the request is left out, and only the notes already held are shown.
        if (!IsRaided)
            NetworkManager.Instance.MapProxy?.ProtoOpenMessageBoardRequest(new() { srl = _BuildBoard.BuildSrl });
    }

    public void ShowAgain()
    {
        var notes = _BuildBoard.BoardMsgList;
        // Sorts the board's own list in place, and does so before Reset, because the cells read it
        // by row.
        notes.Sort(SortLeaveMsg);
        list.Reset(notes.Count);
        _SelfTran.Find("Empty")!.SetActive(notes.Count == 0);
    }

    public void ProcessMsg(UIMsg msg)
    {
        if (msg.Code == UIMsg.MsgCode.RefreshBoardCell)
            ShowAgain();
    }

    public void OnUpdate()
    {
    }

    /// <summary>
    /// Comparing b with a puts the greatest first: at equal times, note 7 stands before note 5.
    /// </summary>
    static int SortLeaveMsg(HomeBoardMsgData a, HomeBoardMsgData b) => (b.createTime, b.mBoardId).CompareTo((a.createTime, a.mBoardId));

    void OnSendBoardMsgClick()
    {
        // 70 bytes at 2 a char allow 35 chars. A null from the check ends the method with the
        // typed text left in the field.
        if (NetData.Instance.HomeData is not { } home
            || _BoardInput.Checked(MaxBoardMsg / sizeof(char), "txt_board_msg_too_long") is not { } text)
            return;

        NetworkManager.Instance.MapProxy?.ProtoAddMessageOnBoardRequest(
            new() { content = text, srl = _BuildBoard.BuildSrl, targetId = home.OwnerId });
        // Emptied as soon as the request is sent, without waiting for an answer.
        _BoardInput.Text = "";
    }
}
