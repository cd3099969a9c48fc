using System.Numerics;
using Engine;
using Zell.Messages;
using Zell.Network;
using Zell.Scene;
using Zell.Utils;

namespace Zell.UI;

/// <summary>Names over the chests and dropped things of a shared map.</summary>
public sealed class NUIItemTilteMgr(SceneObject uiRoot)
    : PlateMgr(UIMsg.MsgCode.AddDropItemTitle, () => new ItemTitle(uiRoot, uiRoot.GetBelow<Camera>()))
{
    public sealed class ItemTitle : Plate
    {
        const float Height = 1.5f;
        const float Reach = 3.2f;

        readonly Label mItemName;

        public ItemTitle(SceneObject uiRoot, Camera? uiCamera) : base(PathDef.CommonGroup.ItemTitle, uiRoot, uiCamera) =>
            mItemName = myRoot.Find<Label>("ItemName");

        IUdpInteractUnit? Unit => SceneUnitContainer.GetUnit<IUdpInteractUnit>(mnUnitSrl);

        protected override bool Fill()
        {
            if (Unit?.Name is not { } name)
                return false;

            mItemName.Text = name;
            return true;
        }

        protected override bool Follow()
        {
            WorldAnchor.Follow(myRoot, Unit, Height, mUICam);

            // After a fight forty things can lie about: only what is at hand tells its name.
            if (Unit is ISceneUnit unit && SceneUnitContainer.MainPlayer is { } player)
                mItemName.Alpha = Math.Clamp(Reach - Vector3.Distance(unit.Position, player.Position), 0, 1);
            return Fill();
        }
    }
}
