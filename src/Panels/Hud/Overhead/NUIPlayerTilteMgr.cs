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

    static bool HidesStrangers => NetData.Instance.MainPlayerData?.CurMapCfg?.iMapID == NamelessMap;

    public sealed class PlayerTitle : Plate
    {
        const float FlagDistance = 16;
        const float HeightAlive = 2.1f;
        const float HeightDead = 1.1f;

        readonly Sprite mPlayerFlag;
        readonly Label mPlayerName;
        readonly Sprite health;
        readonly SceneObject dressingKey;

        public PlayerTitle(SceneObject uiRoot, Camera? uiCamera) : base(PathDef.CommonGroup.PlayerTitle, uiRoot, uiCamera)
        {
            mPlayerFlag = myRoot.Find<Sprite>("PlayerFlag");
            mPlayerName = myRoot.Find<Label>("PlayerName");
            health = myRoot.Find<Sprite>("HpBar/HpForce");
            dressingKey = myRoot.Find("HpBar/Key")!;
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
            var companion = unit is NetPawn { NetInfo: { Faction: EFaction.Player } info } ? info : null;
            var isNamed = unit is { IsUIVisible: true } && !IsLooted(unit) && (companion is not null || !HidesStrangers);
            var height = unit is { IsAlive: true } ? HeightAlive : HeightDead;
            if (unit is FriendsHero)
                WorldAnchor.FollowBehindNames(myRoot, isNamed ? unit : null, height, mUICam);
            else if (companion is null)
                WorldAnchor.Follow(myRoot, isNamed ? unit : null, height, mUICam);
            else
                WorldAnchor.FollowPastPlate(myRoot, isNamed ? unit : null, height, mUICam);
            ShowHealth(companion);
            return unit is not null;
        }

        /// <summary>
        /// Others see how badly off a wounded companion is, and by which key a friend gets something for it. What a foe has left is told elsewhere.
        /// </summary>
        void ShowHealth(NetPawnProperty? companion)
        {
            var isWounded = companion is { CurHP: > 0 } && companion.CurHP < (int)companion.Attr.MaxHP;
            health.Object.Parent!.SetActive(isWounded);
            if (!isWounded)
                return;

            health.Fill = companion!.CurHP / companion.Attr.MaxHP;
            dressingKey.SetActive(HeroDressing.FindFriend()?.Srl == mnUnitSrl);
        }

        /// <summary>Nobody looks for a stranger whose pockets are empty.</summary>
        static bool IsLooted(CharacterComponent unit) =>
            unit is AIDrivePlayer { IsAlive: false, CProperty: BattleNpcProperty stranger }
            && NetData.Instance.FarmMapResource?.IsMapBoxEmpty(stranger.ResId) != false;
    }
}
