using System.Numerics;
using Engine;
using Zell.Character;
using Zell.GameData;
using Zell.Scene;
using Zell.Utils;

namespace Zell.UI;

/// <summary>
/// Shows, once the late are gone, where they have beaten down a wall, until something stands there again. A click takes a new wall in hand there.
/// </summary>
public sealed class GapSigns(SceneObject uiRoot, Camera? uiCamera) : INUICtrl
{
    const string Template = "UI/MainCity/GapSign";

    /// <summary>Metres over the ground: the middle of the wall that was there.</summary>
    const float Height = 1.2f;

    /// <summary>The signs' depth, and that over the plot of somebody who is building, which takes all other clicks.</summary>
    const int Depth = -5, OverPlot = 3;

    readonly List<SceneObject> signs = [];

    /// <summary>Whoever builds and has chosen nothing means the sign. With something in hand he means the place.</summary>
    static bool IsMeantInBuilding => HomeSceneContainer.EditUtils is { IsActive: true, CurFocus: null, CreatedModel: null };

    public void OnUpdate()
    {
        var shown = 0;
        if (!BeatenSigns.IsBesieged)
        {
            var gaps = WallGaps.FindOpen();
            for (; shown < gaps.Count; shown++)
                Show(gaps[shown], shown);
        }

        for (; shown < signs.Count; shown++)
            signs[shown].SetActive(false);
    }

    void Show(WallGap gap, int index)
    {
        if (index == signs.Count)
            signs.Add(Make(index));

        var sign = signs[index];

        // A click in a fight means whoever stands there.
        sign.Find("Wall")!.Get<BoxCollider>()!.Enabled = !Danger.Current.IsNear && !Danger.IsFoeBeside();
        sign.Find<Sprite>("Wall/Thing").Image = LocalData.Instance.ItemAll.GetValueOrDefault(gap.Wall)?.sIconPath ?? "";
        sign.Get<Panel>()!.Depth = IsMeantInBuilding ? OverPlot : Depth;
        var place = HomeSceneContainer.Ground!.GetCell(gap.CellId)!.Center + gap.Outward * (HomeCell.CellSize / 2) + Vector3.UnitY * Height;
        sign.SetActive(BeatenSigns.IsInSight(place) && WorldAnchor.Place(sign, place, uiCamera));
    }

    SceneObject Make(int index)
    {
        var sign = UIUtiliy.Make(Template, uiRoot);
        sign.Find<Button>("Wall").Clicked = () => Close(WallGaps.FindOpen()[index]);
        return sign;
    }

    static void Close(WallGap gap)
    {
        WayToThing.Build(gap.Wall, NetHomeBuild.type_base);
        HomeSceneContainer.EditUtils?.PutBack(gap.CellId, gap.Side);
    }
}
