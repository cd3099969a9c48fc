using Engine;
using Zell.GameData;
using Zell.Messages;
using Zell.Scene;
using Zell.Utils;
using Code = Zell.Messages.UIMsg.MsgCode;

namespace Zell.UI;

/// <summary>Leads from a thing in the diary to where the player builds, makes or finds it.</summary>
static class WayToThing
{
    static LocalData Tables => LocalData.Instance;

    /// <param name="picture">What shows the thing. What is only found is told of beside it.</param>
    /// <param name="thing">The item.</param>
    /// <param name="count">How many he wants.</param>
    /// <param name="isBuilt">He is to build it, though one may stand at home already.</param>
    public static void Go(SceneObject picture, int thing, int count = 1, bool isBuilt = false)
    {
        var isAtHome = NetData.Instance.HomeData is { IsMyHome: true };
        if (isAtHome && FindStanding(thing, isBuilt) is { } standing)
            WalkTo(standing);
        else if (isAtHome && Tables.HomeBuildModel.TryGetValue(thing, out var model) && Tables.Item2Drawing.ContainsKey(thing))
            Build(thing, model.iType);
        else if (Tables.Item2Drawing.TryGetValue(thing, out var drawing))
            OpenBlueprint(drawing.iDrawingID, count);
        else if (Tables.Makers[thing].Select(static maker => maker.iBuildID).ToList() is [var first, ..] benches)
            GoToBench(picture, thing, first, NetData.Instance.MyHomeData?.lBuilds.Find(building => benches.Contains(building.BuildID)));
        else
            ItemTip.Show(picture, Tables.ItemAll.GetValueOrDefault(thing), autoHide: true);
    }

    /// <summary>Begins to build at home, with something new in hand.</summary>
    public static void Build(int building, int type)
    {
        Leave();
        HomeSceneContainer.CustomActiveEditType = type;
        if (HomeSceneContainer.EditUtils is not { IsActive: true })
            HomeSceneContainer.ToggleEditMode();
        Post(Code.FocusDrawing, building);
    }

    static void OpenBlueprint(int id, int count)
    {
        Leave();
        Post(Code.OnOpenDrawing);
        Post(Code.FocusDrawing, id, count);
    }

    static void Leave()
    {
        Tooltip.HideCurrent();
        Post(Code.ShowDiaryPanel, false);
    }

    static void WalkTo(HomeNetBuildProp building)
    {
        Leave();
        Post(Code.WalkToPlace, building);
    }

    /// <summary>The nearest that stands at home; null for none, or when another is to be built and can be.</summary>
    static HomeNetBuildProp? FindStanding(int thing, bool isBuilt) => HomeSceneContainer.NetBuildings.Values
        .Where(building => building.ModelData is { } model && model.iBuildID == thing && !(isBuilt && model.iMaxAmount != 1))
        .MinBy(static building => SceneUnitContainer.MainPlayer?.Position.HorizonDistance(building.Center));

    static void GoToBench(SceneObject picture, int thing, int kind, NetHomeBuild? bench)
    {
        if (bench is null)
        {
            Go(picture, kind);
        }
        else if (HomeSceneContainer.NetBuildings.GetValueOrDefault(bench.BuildSrl) is { } place)
        {
            WalkTo(place);
            ShowTip("txt_task_made_here", Tables.ItemName(thing));
        }
        else
        {
            ShowTip("txt_task_made_at_home", Tables.ItemName(thing), Tables.ItemName(bench.BuildID));
        }
    }
}
