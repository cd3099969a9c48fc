using Engine;
using Zell.AssetLoad;
using Zell.Character;
using Zell.GameData;
using Zell.Messages;
using Zell.Scene;
using Zell.Utils;

namespace Zell.UI;

/// <summary>Names and flags over other players and strangers.</summary>
public sealed class NUIPlayerTilteMgr(SceneObject uiRoot, Camera? uiCamera)
    : PlateMgr(UIMsg.MsgCode.AddPlayerTitle, () => new PlayerTitle(uiRoot, uiCamera))
{
    /// <summary>Here everybody fights everybody, and only friends are named.</summary>
    const int NamelessMap = 5000;

    readonly int mCurMapId = NetData.Instance.MainPlayerData?.CurMapCfg?.iMapID ?? 0;

    public override void ProcessMsg(UIMsg msg)
    {
        if (mCurMapId != NamelessMap || msg.Data is int srl && SceneUnitContainer.GetUnit<NetPawn>(srl)?.NetInfo is { Faction: EFaction.Player })
            base.ProcessMsg(msg);
    }

    public sealed class PlayerTitle : Plate
    {
        const float FlagDistance = 16;
        const float HeightAlive = 2.1f;
        const float HeightDead = 1.1f;

        readonly Sprite mPlayerFlag;
        readonly Label mPlayerName;
        readonly Sprite health;

        public PlayerTitle(SceneObject uiRoot, Camera? uiCamera) : base(PathDef.CommonGroup.PlayerTitle, uiRoot, uiCamera)
        {
            mPlayerFlag = myRoot.Find<Sprite>("PlayerFlag");
            mPlayerName = myRoot.Find<Label>("PlayerName");
            health = myRoot.Find<Sprite>("HpBar/HpForce");
        }

        protected override bool Fill()
        {
            if (SceneUnitContainer.GetUnit<CharacterPlayer>(mnUnitSrl)?.playerProperty is not { } player)
                return false;

            mPlayerName.Plain = player.Name;
            var flag =
                player.Country == FriendProperty.NoCountry
                    ? PathDef.UnitedNationFlag
                    : LocalData.Instance.GlobalMap.GetValueOrDefault(player.Country)?.sNationFlag;
            if (flag is null)
                return true;

            mPlayerFlag.Picture = ResourceManager.Instance.UIAsset?.GetSprite(flag);
            mPlayerFlag.Transform.LocalPosition =
                new(-mPlayerName.PrintedSize.X / 2 - FlagDistance, mPlayerFlag.Transform.LocalPosition.Y, 0);
            return true;
        }

        protected override bool Follow()
        {
            var unit = SceneUnitContainer.GetUnit<CharacterComponent>(mnUnitSrl);
            var isNamed = unit is { IsUIVisible: true } && !IsLooted(unit);
            WorldAnchor.Follow(myRoot, isNamed ? unit : null, unit is { IsAlive: true } ? HeightAlive : HeightDead, mUICam);
            ShowHealth(unit);
            return unit is not null;
        }

        /// <summary>Whoever could help a companion sees how badly off he is. What foes have left is told elsewhere.</summary>
        void ShowHealth(CharacterComponent? unit)
        {
            var wounded = unit is NetPawn { IsAlive: true, NetInfo: { Faction: EFaction.Player } companion } && companion.CurHP < (int)companion.Attr.MaxHP
                ? companion
                : null;
            health.Object.Parent!.SetActive(wounded is not null);
            if (wounded is not null)
                health.Fill = wounded.CurHP / wounded.Attr.MaxHP;
        }

        /// <summary>Nobody looks for a stranger whose pockets are empty.</summary>
        static bool IsLooted(CharacterComponent unit) =>
            unit is AIDrivePlayer { IsAlive: false, CProperty: BattleNpcProperty stranger }
            && NetData.Instance.FarmMapResource?.IsMapBoxEmpty(stranger.ResId) != false;
    }
}
