using Engine;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;
using Zell.Utils;

namespace Zell.UI;

/// <summary>Asks for a new name for a storage box. Writing it uses up a pen.</summary>
public sealed class BuildBoxTagController : INUICtrlMsg
{
    const int Longest = LocalData.BuildBoxTitleMax / sizeof(char);

    readonly SceneObject _SelfTran;
    readonly InputField _TagInput;
    readonly ItemCell pen;
    readonly long _BuildSrl;
    bool _CanChange = true;

    public BuildBoxTagController(SceneObject uiroot, long buildSrl)
    {
        _BuildSrl = buildSrl;
        _SelfTran = UIUtiliy.Make(PathDef.BuildProduction.BuildBoxTag, uiroot);
        pen = new ItemCell(_SelfTran);
        _TagInput = _SelfTran.Find<InputField>("TagInput");
        _TagInput.Hint = LocalData.Instance.GetString("txt_buildBox_check_input_Lab");
        _TagInput.Submitted = OnChangeTagClick;
        _SelfTran.Find<Button>("ChangeTagBtn").Clicked = OnChangeTagClick;
        _SelfTran.Find<Button>("CloseBtn").Clicked = OnCloseBtnClick;
        _SelfTran.Find<Button>("Mask").Clicked = OnCloseBtnClick;
    }

    public void OpenSelf() => _SelfTran.SetActive(false);

    public void ShowChangeUI()
    {
        _SelfTran.SetActive(true);
        _TagInput.Text = "";
        Pointer.Current.Select(_TagInput.Object);
        var marker = LocalData.Instance.Globals.Marker;
        var count = NetData.Instance.GetStockCount(marker);
        _CanChange = count > 0;
        pen.ShowNeed(marker, count, 1);
        if (!_CanChange)
            ShowTip("txt_buildBox_not_change");
    }

    public void OnChangeTagClick()
    {
        var name = _TagInput.Text;
        if (!_CanChange)
            ShowTip("txt_buildBox_not_change");
        else if (string.IsNullOrWhiteSpace(name))
            ShowTip("txt_buildBox_input_empty");
        else if (name.Length > Longest)
            ShowTip("txt_buildBox_check_input");
        else if (name == Buildings.Find<NetHomeBuildBox>(_BuildSrl)?.Name)
            OnCloseBtnClick();
        else
            NetworkManager.Instance.MapProxy?.ProtoEditDepotNameRequest(new() { buildSrl = _BuildSrl, name = name });
    }

    public void OnCloseBtnClick()
    {
        _SelfTran.SetActive(false);
        _TagInput.Text = "";
    }

    public void ProcessMsg(UIMsg msg)
    {
        if (msg.Code == UIMsg.MsgCode.OpenBuildBoxChange)
            ShowChangeUI();
        if (msg.Code != UIMsg.MsgCode.BuildBoxChangeTitleSuc)
            return;

        OnCloseBtnClick();
        ShowTip("txt_buildBox_change_success");
    }

    public void OnUpdate()
    {
    }
}
