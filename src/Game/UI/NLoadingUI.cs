using CSV;
using Engine;
using Zell.AssetLoad;
using Zell.GameData;
using Zell.Utils;

namespace Zell.UI;

/// <summary>Shows how far the way into a scene has got, how the player is, and something to read meanwhile.</summary>
public sealed class NLoadingUI
{
    const int MostRandomLevel = 9;
    const float Low = 0.3f;
    const float Middling = 0.6f;

    readonly SceneObject root;
    readonly Sprite mProgress;
    readonly Label mProgressLabel;
    int shownPercent = -1;

    /// <summary>Opens the screen below the interface root of the loading scene.</summary>
    /// <param name="place">Whose picture is shown.</param>
    public NLoadingUI(SceneObject uiroot, CSVMapConfig? place = null)
    {
        root = ((Template)ResourceManager.Instance.UIAsset!.GetUIPrefab(PathDef.CommonGroup.LoadingUI)!).Instantiate(uiroot);
        mProgress = root.Find<Sprite>("PrograssBar");
        mProgressLabel = root.Find<Label>("ProgressStr");
        root.Find<Label>("WeatherStr").Text = Tables.GetString("txt_LoginUI_WeatherStr_");
        root.Find<Label>("Label").Text = Tables.GetString("txt_Logion_Lab");
        if (place is not null)
            root.Find<Sprite>("Card/Place").Image = place.sMapPicturePath;
        OnPercent(0);
        SetHungerLabel();
        SetThirstyLabel();
        SetBrainLabel();
        RefreshTips();
    }

    /// <summary>Whether the screen's template is there yet.</summary>
    public static bool IsReady => ResourceManager.Instance.UIAsset?.Has(PathDef.CommonGroup.LoadingUI) == true;

    static LocalData Tables => LocalData.Instance;

    static MainPlayerInfo? Player => NetData.Instance.MainPlayerData;

    /// <param name="per">From 0 to 100.</param>
    public void OnPercent(float per)
    {
        mProgress.Fill = per / 100;
        if ((int)per == shownPercent)
            return;

        shownPercent = (int)per;
        mProgressLabel.Text = $"{shownPercent}%";
    }

    public void DestorySelf()
    {
        if (root.Exists())
            root.Destroy();
    }

    void SetHungerLabel() => Show("HungerValue", Player?.CurHunger, Player?.csvData.iMaxHunger);

    void SetThirstyLabel() => Show("ThirstyValue", Player?.CurThirsty, Player?.csvData.iMaxThirsty);

    void SetBrainLabel() => Show("BrainValue", Player?.CurBrain, Player?.csvData.iMaxBrain);

    /// <summary>Before the first login there is nobody whose needs it could show.</summary>
    void Show(string name, int? value, int? most)
    {
        var label = root.Find<Label>(name);
        label.Object.SetActive(value is not null);
        if (value is null || most is null)
            return;

        label.Text = $"{value}";
        label.Color = ((float)value / Math.Max(1, most.Value)) switch
        {
            < Low => UIColor.RedColor,
            < Middling => UIColor.YellowColor,
            _ => Color.White,
        };
    }

    void RefreshTips()
    {
        Tables.GetLoadingTipsByLv(Player?.Level ?? World.Current.Random.Range(1, MostRandomLevel + 1), out var tip);
        root.Find("TipsObj")?.SetActive(tip is not null);
        if (tip is null)
            return;

        var content = root.Find("TipsObj/ContentObj");
        if (content is not null && root.Find(tip.ShowIcon ? "TipsObj/Pos_1" : "TipsObj/Pos_2") is { } place)
            content.Transform.LocalPosition = place.Transform.LocalPosition;
        root.Find("TipsObj/IconObj")?.SetActive(tip.ShowIcon);
        root.Find<Label>("TipsObj/ContentObj/ContentDes").Text = tip.ContentDes;
        root.Find<Label>("TipsObj/ContentObj/ContentTitle").Text = tip.ShowIcon
            ? tip.ContentTitle
            : Tables.GetString("msg_box_notification");
        if (tip.ShowIcon)
            root.Find<Sprite>("TipsObj/IconObj/TipsIcon").Picture = ResourceManager.Instance.UIAsset?.GetSprite(tip.IocnPath);
    }
}
