using Engine;
using Zell.Character;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;
using Zell.Utils;

namespace Zell.UI;

/// <summary>Lists what the bonesetter's table can treat. The treatment of weakness takes some seconds, and a blow breaks it off.</summary>
public sealed class TakeHealthController : IFullScreenPanel, INUICtrlMsg
{
    const int Weakness = 0;
    const float TreatingAlpha = 0.1f;

    readonly SceneObject _SelfTran;
    readonly SceneObject _HealthUI;
    readonly SceneObject _HealthTime;
    readonly Sprite _HealthTimeFill;
    readonly long _BuildSrl;

    /// <summary>Seconds of treatment that are left; 0 while none runs.</summary>
    float _HealthDuration;
    float _MaxHealthDuration;

    public TakeHealthController(SceneObject uiroot, long buildSrl)
    {
        _BuildSrl = buildSrl;
        _SelfTran = UIUtiliy.Make(PathDef.BuildProduction.TakeHealth, uiroot);
        _HealthUI = _SelfTran.Find("HealthUI")!;
        _HealthTime = _SelfTran.Find("HealthTime")!;
        _HealthTimeFill = _HealthTime.Find<Sprite>("healthFill");
        _SelfTran.Find<Button>("Mask").Clicked = _HealthUI.Find<Button>("CloseBtn").Clicked = OnBtnCloseClick;
    }

    public void OpenSelf()
    {
        if (NetData.Instance.HomeData?.GetBuilding<NetHomeBuildHealth>(_BuildSrl) is not { } table)
            return;

        foreach (var (kind, piece) in table.ModelData.sFunctionParam.Split(';').Index())
        {
            if (Numbers.TryInt(piece, out var recipeId) && _HealthUI.Find($"Health{kind + 1}") is { } row)
                FillRow(row, recipeId, kind);
            else
                MyLog.LogError($"医疗台菜单数据解析错误 ： {table.BuildID}");
        }

        if (NetData.Instance.MainPlayerData?.IsHurt == true)
            ShowTip("txt_health_wounds");
    }

    public void AppQuit() => Post(UIMsg.MsgCode.ShowMainMenuPanelUI, true);

    public void CloseSelf()
    {
        AppQuit();
        _SelfTran.Destroy();
    }

    public void OnBtnCloseClick()
    {
        CloseSelf();
        Post(UIMsg.MsgCode.UnRegisterCtrl, this);
    }

    public void ProcessMsg(UIMsg msg)
    {
        if (msg.Code == UIMsg.MsgCode.CancelHealth)
            OnBtnCloseClick();
    }

    public void OnUpdate()
    {
        if (_HealthDuration <= 0)
            return;

        _HealthDuration -= Time.Delta;
        _HealthTimeFill.Fill = _HealthDuration / _MaxHealthDuration;
        if (_HealthDuration > 0)
            return;

        OnBtnCloseClick();
        NetworkManager.Instance.MapProxy?.ProtoHomeBuildingTreatmentRequest(new() { buildSrl = _BuildSrl, treatmentType = Weakness });
    }

    void FillRow(SceneObject row, int recipeId, int kind)
    {
        var tables = LocalData.Instance;
        if (!tables.HomeBuildRecipe.TryGetValue(recipeId, out var recipe))
        {
            MyLog.LogError($"医疗台菜单不存在 ： {recipeId}");
            return;
        }

        row.Find<Label>("Message").Text = recipe.sDescription;
        if (new HomeProductRecipe(recipe).NeedItems.Values.ToList() is not [var need])
        {
            MyLog.LogError($"医疗台数据解析错误 ： {recipeId}");
            return;
        }

        if (!tables.ItemAll.ContainsKey(need.itemId))
            MyLog.LogError($"医疗台的菜单中的道具id不存在 ： {need.itemId}");
        var held = NetData.Instance.GetStockCount(need.itemId);
        new ItemCell(row).ShowNeed(need.itemId, held, need.itemCount);
        row.Find<Sprite>("doHealth").SetGrey(kind != Weakness || held < need.itemCount);
        if (kind != Weakness)
            return;

        row.Find<Button>("doHealth").Clicked =
            held < need.itemCount ? () => ShowTip("txt_health_need_item") : () => Treat(recipe.iProductTime);
    }

    void Treat(int seconds)
    {
        _HealthUI.SetActive(false);
        _HealthTime.SetActive(true);
        _HealthTimeFill.Fill = 1;
        _HealthDuration = _MaxHealthDuration = Math.Max(seconds, float.Epsilon);
        _SelfTran.Find<Sprite>("Mask").Color = Color.White.WithAlpha(TreatingAlpha);
        Post(CharacterMsg.MsgCode.UseBandageSkill);
    }
}
