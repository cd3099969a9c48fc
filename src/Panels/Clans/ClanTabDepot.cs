using Engine;
using Zell.GameData;

namespace Zell.UI;

/// <summary>The depot's tab, which bears a mark while gifts count twice.</summary>
public sealed class ClanTabDepot : ClanTabController
{
    const int FramesBetweenLooks = 60;

    readonly SceneObject _DoulbeNormal;
    readonly SceneObject _DoulbeSelect;

    public ClanTabDepot(SceneObject cell) : base(cell, ClanTabType_Material)
    {
        _DoulbeNormal = cell.Find<Sprite>("NormalBg/DoubleRate").Object;
        _DoulbeSelect = cell.Find<Sprite>("SelectBg/DoubleRate").Object;
        ShowRate();
    }

    public override void OnUpdate()
    {
        if (Time.Frame % FramesBetweenLooks == 0)
            ShowRate();
    }

    void ShowRate()
    {
        var isDouble = LocalData.Instance.TimeLimitActivities.IsActOn(TimeLimitActivity.ContributionDouble);
        _DoulbeNormal.SetActive(isDouble);
        _DoulbeSelect.SetActive(isDouble);
    }
}
