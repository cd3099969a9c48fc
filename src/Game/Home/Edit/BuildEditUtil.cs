using Zell.Messages;
using Zell.Network;

namespace Zell.Scene;

/// <summary>A standing building that the player has chosen, and may be moving.</summary>
public sealed class BuildEditUtil(HomeUnit unit) : HomeEditUtil(unit)
{
    public const int SubMode_Normal = 1;
    public const int SubMode_Move = 2;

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

    /// <summary>A building that stands is turned by the server.</summary>
    public override void Rotate2(int ori)
    {
        if (mCurSubMode == SubMode_Move)
            base.Rotate2(ori);
        else if (UnitProp is { } info)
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
