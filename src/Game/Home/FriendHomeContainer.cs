using System.Numerics;
using Zell.GameData;

namespace Zell.Scene;

/// <summary>Shows a home that the player visits. He can walk through it and use its notice board.</summary>
public sealed class FriendHomeContainer : HomeContainer
{
    public override void OnUpdate()
    {
        base.OnUpdate();
        LookOverWalls();
    }

    public override void OnMainPlayerMoved(Vector3 pos) => FollowWalk(pos);

    protected override void InnerUpdateFocus(Vector3 pos) =>
        FocusBuildAt(pos, static building => building.ModelData.iFunctionType == NetHomeBuild.Functype_Board);
}
