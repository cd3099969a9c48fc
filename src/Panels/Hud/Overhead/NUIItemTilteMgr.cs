using System.Numerics;
using Engine;
using Zell.Character;
using Zell.Messages;
using Zell.Network;
using Zell.Scene;
using Zell.Utils;

namespace Zell.UI;

/// <summary>Names over the chests and dropped things of a shared map.</summary>
public sealed class NUIItemTilteMgr(SceneObject uiRoot) : PlateMgr(UIMsg.MsgCode.AddDropItemTitle, Maker(uiRoot))
{
    static Func<Plate> Maker(SceneObject uiRoot)
    {
        var nearest = new Nearest();
        return () => new ItemTitle(uiRoot, uiRoot.GetBelow<Camera>(), nearest);
    }

    /// <summary>After a fight forty things can lie about: only the nearest tells its name. The last frame has found which.</summary>
    public sealed class Nearest
    {
        int frame;
        int named;
        int found;
        float least;

        public bool Is(int srl, float distance)
        {
            if (frame != Time.Frame)
            {
                frame = Time.Frame;
                named = found;
                least = float.MaxValue;
            }

            if (distance < least)
            {
                least = distance;
                found = srl;
            }

            return srl == named;
        }
    }

    public sealed class ItemTitle : Plate
    {
        const float Height = 1.5f;
        const float Reach = 3.2f;

        readonly Nearest nearest;
        readonly Label mItemName;

        public ItemTitle(SceneObject uiRoot, Camera? uiCamera, Nearest nearest) : base(PathDef.CommonGroup.ItemTitle, uiRoot, uiCamera)
        {
            this.nearest = nearest;
            mItemName = myRoot.Find<Label>("ItemName");
        }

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
            if (Unit is SharedChest)
            {
                mItemName.Alpha = 1;
            }
            else if (Unit is ISceneUnit unit && SceneUnitContainer.MainPlayer is MainPlayerComponent player)
            {
                // What the player would take is named before what lies nearer.
                var distance = Vector3.Distance(unit.Position, player.Position);
                var isNamed = player.mCurFocus is UdpCreateGroundFocus { NetSrl: var taken }
                    ? taken == Unit.NetSrl_New
                    : nearest.Is(mnUnitSrl, distance);
                mItemName.Alpha = isNamed ? Math.Clamp(Reach - distance, 0, 1) : 0;
            }

            // A friend who bends over it has his name above that of the thing.
            if (mItemName.Alpha > 0)
                WorldAnchor.FollowPastPlate(myRoot, Unit, Height, mUICam);
            else
                WorldAnchor.Follow(myRoot, Unit, Height, mUICam);
            return Fill();
        }
    }
}
