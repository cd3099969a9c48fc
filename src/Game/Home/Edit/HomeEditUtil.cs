using System.Numerics;
using CSV;
using Engine;
using Zell.GameData;
using Zell.Messages;

namespace Zell.Scene;

/// <summary>The building that the player has in hand.</summary>
public abstract class HomeEditUtil(HomeUnit unit)
{
    int mInitCellId = unit.BuildingProp.CellId;
    int mInitOri = unit.BuildingProp.Orientation;

    public virtual int SubMode => 0;

    public CSVHomeBuildModel? ModelData => Prop?.ModelData;

    /// <summary>Null for a building that the server doesn't know yet.</summary>
    public HomeNetBuildProp? UnitProp => Prop as HomeNetBuildProp;

    /// <summary>The look of the unit; -1 without one.</summary>
    public int EditUnitMode => mEditUnit?.CurMode ?? -1;

    public Misfit Misfit => mEditUnit?.Misfit ?? Misfit.None;

    public int CurOri => Prop?.Orientation ?? 0;

    public int CurCellId => Prop?.CellId ?? 0;

    public Vector3 Center => Prop?.Center ?? Vector3.Zero;

    /// <summary>From the middle of its squares to that of its body. A garage has several walls.</summary>
    public Vector3 FromMiddle
    {
        get
        {
            Bounds? body = null;
            foreach (var part in mEditUnit?.Object.GetAllBelow<BoxCollider>(false) ?? [])
            {
                body = body is { Min: var low, Max: var high }
                    ? Bounds.Between(Vector3.Min(low, part.Bounds.Min), Vector3.Max(high, part.Bounds.Max))
                    : part.Bounds;
            }

            return body is { Center: var middle } ? middle - Center : Vector3.Zero;
        }
    }

    /// <summary>It stands or faces otherwise than when it was taken up.</summary>
    public bool Appliable => Prop is not null && (CurCellId != mInitCellId || CurOri != mInitOri);

    /// <summary>Null once it is let go.</summary>
    protected HomeUnit? mEditUnit { get; set; } = unit;

    HomeBuildPropBase? Prop => mEditUnit?.BuildingProp;

    public virtual void StartEditPos()
    {
        mInitCellId = CurCellId;
        mInitOri = CurOri;
    }

    public virtual void EndEditPos()
    {
        mInitCellId = -1;
        mInitOri = -1;
        Post(UIMsg.MsgCode.CloseHomeBuildMenu);
    }

    public bool Is(HomeUnit unit) => unit == mEditUnit;

    public void ChangeCell(HomeCell cell)
    {
        if (mEditUnit is null || CurCellId == cell.CellID)
            return;

        mEditUnit.BuildingProp.ResetCell(cell.CellID);
        mEditUnit.RefreshMoveState(CurOri);
        NetData.Instance.HomeData?.MakeWay();
    }

    public virtual void Rotate2(int ori)
    {
        Prop?.ResetOri(ori);
        mEditUnit?.RefreshMoveState(ori);
        NetData.Instance.HomeData?.MakeWay();
    }

    public virtual void Deactive()
    {
        mEditUnit?.SetMode(HomeUnit.Normal);
        mEditUnit = null;
    }

    /// <summary>The server has agreed to a move.</summary>
    public void ResetUnitProperty(HomeNetBuildProp info) => mEditUnit?.ResetProperty(info);
}
