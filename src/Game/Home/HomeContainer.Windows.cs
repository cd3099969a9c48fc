using Engine;
using Zell.GameData;
using Zell.Utils;

namespace Zell.Scene;

partial class HomeContainer
{
    /// <summary>The part of a window, or of a gable, that glows.</summary>
    const string Pane = "Pane";

    /// <summary>Seconds from one look at the lamps to the next.</summary>
    const double LookPause = 0.3;

    /// <summary>Panes behind which it is dark.</summary>
    static readonly Color unlit = new(0.14f, 0.3f, 1);

    double nextLook;

    /// <summary>The windows glow for as long as something is lit. Else nobody is in, as far as one sees from the road.</summary>
    protected void LightWindows(NetHomeLand home)
    {
        if (Time.Now < nextLook)
            return;

        nextLook = Time.Now + LookPause;
        var tint = home.lBuilds.Exists(static build => build.IsLit) ? Color.White : unlit;
        foreach (var (serial, info) in NetBuildings)
        {
            if (NetHomeBuild.IsWall(info.ModelData))
                TintPane(GetUnit<HomeUnitInfra>(serial)?.Object, tint);
        }

        foreach (var roof in mqActiveRoofs)
            TintPane(roof.OrNull(), tint);
    }

    static void TintPane(SceneObject? model, Color tint)
    {
        if (model is not null && Tools.FindTransformContainName(model, Pane)?.Get<MeshRenderer>() is { } pane)
            pane.Tint = tint;
    }
}
