using CSV;
using Engine;
using Zell.AssetLoad;
using Zell.GameData;
using Zell.Utils;

namespace Zell.UI;

/// <summary>Shows where a role comes from, and lets the player change it.</summary>
public sealed class ChoiceNationItem
{
    readonly Sprite mFlag;
    readonly Label mNationName;
    readonly SceneObject mSwitchGo;
    readonly OnCountyChanged? mCallBack;
    readonly List<NationData> nationList = [];
    int mCurNationIdx;

    public ChoiceNationItem(SceneObject root, OnCountyChanged? callback)
    {
        mCallBack = callback;
        mFlag = root.Find<Sprite>("Flag");
        mNationName = root.Find<Label>("NationName");
        var change = root.Find<Button>("Switch");
        mSwitchGo = change.Object;
        mSwitchGo.Find<Label>("Label").Text = LocalData.Instance.GetString("txt_Switch_nationality");
        change.Clicked = OnSwitchClicked;
        initNationList();
        Reset(GetNationData(0));
    }

    public delegate void OnCountyChanged(int nationId);

    public void SetData(int nationId, bool isEditable)
    {
        mSwitchGo.SetActive(isEditable);
        var index = nationList.FindIndex(nation => nation.nationId == nationId);
        if (index >= 0)
            mCurNationIdx = index;
        Reset(GetNationData(mCurNationIdx));
    }

    public NationData? GetNationData(int index) => nationList.ElementAtOrDefault(index);

    void initNationList()
    {
        nationList.Add(new NationData(
            LocalData.Instance.GetString("txt_United Nations"), PathDef.UnitedNationFlag, LocalData.UnitedNationId));
        nationList.AddRange(CSVGlobalMap.DataList.Select(row => new NationData(row.sNationName, row.sNationFlag, row.iNationID)));
    }

    void Reset(NationData? data)
    {
        if (data is null)
            return;

        mFlag.Picture = ResourceManager.Instance.UIAsset?.GetSprite(data.nationFlag);
        mNationName.Text = data.nationName;
    }

    void OnSwitchClicked()
    {
        mCurNationIdx = (mCurNationIdx + 1) % nationList.Count;
        Reset(nationList[mCurNationIdx]);
        mCallBack?.Invoke(nationList[mCurNationIdx].nationId);
    }
}
