using Zell.Messages;
using Zell.Network;

namespace Zell.Scene;

/// <summary>A standing building that the player has chosen, and may be moving.</summary>
public sealed class BuildEditUtil(HomeUnit unit) : HomeEditUtil(unit)
{
    public const int SubMode_Normal = 1;
    public const int SubMode_Move = 2;

    const int Sides = 4;

    int mCurSubMode = SubMode_Normal;

    public override int SubMode => mCurSubMode;

    public override void StartEditPos()
    {
        if (UnitProp is not { } info || mCurSubMode == SubMode_Move)
            return;

        base.StartEditPos();
        mCurSubMode = SubMode_Move;
        HomeSceneContainer.EditNetBuild(info);
        mEditUnit!.EnterEditMode();
        Post(UIMsg.MsgCode.ShowHomeBuildMenu, Center);
    }

    public override void EndEditPos()
    {
        base.EndEditPos();
        if (mEditUnit is null)
            return;

        PutDown();
        mEditUnit.SetMode(HomeUnit.InEdit);
    }

    /// <summary>
    /// A building that stands is turned by the server: on past the sides on which it would keep everybody from a door, or not at all.
    /// </summary>
    public override void Rotate2(int ori)
    {
        if (mCurSubMode == SubMode_Move)
        {
            base.Rotate2(ori);
            return;
        }

        if (UnitProp is not { } info)
            return;

        while (ori != CurOri && mEditUnit!.WouldShutDoor(ori))
            ori = (ori + 1) % Sides;
        if (ori == CurOri)
            ShowTip("txt_home_misfit_doorway");
        else
            NetworkManager.Instance.MapProxy?.ProtoHomeMoveBuildRequest(
                new() { buildSrl = info.BuildSrl, buildPos = CurCellId, buildDir = ori });
    }

    public override void Deactive()
    {
        if (mCurSubMode == SubMode_Move)
            PutDown();
        base.Deactive();
    }

    void PutDown()
    {
        mCurSubMode = SubMode_Normal;
        if (UnitProp is { } info)
            HomeSceneContainer.QuitEditNetBuild(info);
        mEditUnit?.QuitEditMode();
    }
}
