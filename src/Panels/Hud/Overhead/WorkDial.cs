using Engine;
using Zell.Character;
using Zell.GameData;
using Zell.Messages;
using Zell.Scene;
using Zell.Utils;

namespace Zell.UI;

/// <summary>A ring over the tree, rock or boat on which the player works. It fills until the thing gives way.</summary>
public sealed class WorkDial : INUICtrl
{
    const float HeightOverGround = 1.9f;

    readonly SceneObject myRoot;
    readonly Sprite done;
    readonly Camera? uiCamera;

    public WorkDial(SceneObject uiRoot, Camera? uiCamera)
    {
        this.uiCamera = uiCamera;
        myRoot = UIUtiliy.Make(PathDef.CommonGroup.WorkDial, uiRoot);
        done = myRoot.Find<Sprite>("Done");
        myRoot.SetActive(false);
    }

    public void OnUpdate()
    {
        if (WorkedOn() is not { CurHealth: > 0 and var left, CollectData.iMaxHP: var whole } point || left >= whole)
        {
            myRoot.SetActive(false);
            return;
        }

        done.Fill = 1 - left / (float)whole;
        WorldAnchor.Follow(myRoot, SceneUnitContainer.GetUnit(point.UnitSrl), HeightOverGround, uiCamera);
    }

    static NetFarmResProperty? WorkedOn() =>
        SceneUnitContainer.MainPlayer is MainPlayerComponent { mCurFocus: GroundAttrs.CellAttr cell }
            ? NetData.Instance.FarmMapResource?.GetFarmResProperty<NetFarmResProperty>(cell.ResSrl)
            : null;
}
