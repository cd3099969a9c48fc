using System.Numerics;
using Engine;
using Zell.AI;
using Zell.Character;
using Zell.GameData;
using Zell.Messages;
using Zell.Scene;
using Zell.Utils;

namespace Zell.UI;

/// <summary>Floats over the unit that the player has in his sights and tells its name and hit points.</summary>
public sealed class PlayerTargetState : INUICtrlMsg
{
    /// <summary>Seconds after which the panel returns to the player's target.</summary>
    const float ReturnTime = 5;

    /// <summary>Over a man. A hare has the plate lower and the Ferryman higher, by what they differ from him.</summary>
    const float HeightOverUnit = 2.5f, ManHeight = 1.8f;

    /// <summary>The room for the name that a stranger carries over his head.</summary>
    const float NameHeight = 0.4f;

    const float HeightOverWall = 1.5f;

    static readonly (Color Fill, Color Text) peaceful = (new(1, 0.82f, 0.36f), new(0.34f, 0.22f, 0.12f));
    static readonly (Color Fill, Color Text) hostile = (new(0.66f, 0.17f, 0.17f), new(0.88f, 0.82f, 0.73f));

    readonly SceneObject myRoot;
    readonly Label _MonsterName;
    readonly Label _HPVal;
    readonly MonsterHpShadowCtrl _MonsterHpCtrl;
    readonly Camera? mUICam;
    int _MonsterUnitSrl;
    int _DiscoveredMonsterUnitSrl;
    double _MonsterDiscoverMsgTime = double.MinValue;
    bool mbShow;
    bool mbHomeBuild;

    public PlayerTargetState(SceneObject uiRoot, Camera? uiCamera)
    {
        mUICam = uiCamera;
        myRoot = UIUtiliy.Open(PathDef.MainCity.PlayerTargetState, uiRoot) ?? new SceneObject("PlayerTargetState", uiRoot);
        _MonsterName = myRoot.Find<Label>("MonsterNameValue");
        _HPVal = myRoot.Find<Label>("HpBar/HpValue");
        _MonsterHpCtrl = new MonsterHpShadowCtrl(myRoot, true);
        WorldAnchor.Instance.TargetPlate = myRoot;
        myRoot.SetActive(false);
    }

    public void ResetMonsterInfo(int unitSrl)
    {
        _MonsterUnitSrl = unitSrl;
        mbShow = unitSrl > 0 && SceneUnitContainer.GetUnit(unitSrl) switch
        {
            ICharacterUnit { IsAlive: true, CProperty: { } property } unit => Show(unit, property),
            HomeUnitRobWall wall => Show(wall),
            _ => false,
        };
        if (!mbShow)
            myRoot.SetActive(false);
    }

    public void ProcessMsg(UIMsg msg)
    {
        switch (msg.Code)
        {
            case UIMsg.MsgCode.UpdateMonsterHp when msg.Data is UICharacterData data && data.UnitSrl == _MonsterUnitSrl:
                Follow(data);
                break;
            case UIMsg.MsgCode.DiscoverMonster:
                _DiscoveredMonsterUnitSrl = (int)msg.Data!;
                _MonsterDiscoverMsgTime = Time.Now;
                ResetMonsterInfo(_DiscoveredMonsterUnitSrl);

                // Or for a frame the new name would hang over the old one's head.
                OnUpdate();
                break;
            case UIMsg.MsgCode.ShowNpcHomeWallHpBar:
                mbHomeBuild = true;
                ResetMonsterInfo((int)msg.Data!);
                break;
            case UIMsg.MsgCode.HideNpcHomeWallHpBar:
                mbHomeBuild = false;
                if ((int)msg.Data! == _MonsterUnitSrl)
                    ResetMonsterInfo(0);
                break;
        }
    }

    public void OnUpdate()
    {
        NumberRoom.Current.Plate = null;
        if (!mbShow || Camera.Main is not { } camera || mUICam.Missing())
            return;

        _MonsterHpCtrl.DoUpdate();
        if (!mbHomeBuild && _DiscoveredMonsterUnitSrl != _MonsterUnitSrl && Time.Now - _MonsterDiscoverMsgTime > ReturnTime)
            ResetMonsterInfo(_DiscoveredMonsterUnitSrl);
        if (!mbShow)
            return;

        var unit = SceneUnitContainer.GetUnit(_MonsterUnitSrl);
        if (unit is HomeUnitRobWall)
        {
            myRoot.SetActive(WorldAnchor.Place(myRoot, unit.mBound.Center + Vector3.UnitY * HeightOverWall, mUICam));
            return;
        }

        var height = unit is null ? 0 : HeightOver(unit) + LiftOverPlayer(unit.SeenAt, camera.Transform.Up);
        WorldAnchor.Follow(myRoot, unit, height, mUICam);
        NumberRoom.Current.Plate = unit?.SeenAt + Vector3.UnitY * height;
    }

    static float HeightOver(ISceneUnit unit) => HeightOverUnit + unit switch
    {
        MonsterComponent { mBoxBound: { } box } => box.Size.Y - ManHeight,
        AIDrivePlayer => NameHeight,
        _ => 0,
    };

    /// <summary>All dogs of a kind share a name, which is that of the player's own dog, too.</summary>
    static string NameOfGuard(ICProperty dog) =>
        NetData.Instance.RobMap?.GetInfo(NetData.Instance.MainPlayerData?.CurMapId ?? 0)?.Name is { Length: > 0 } owner
            ? LocalData.Instance.Format("txt_raid_dog", owner)
            : dog.Name;

    /// <summary>
    /// The plate of somebody who stands close before the player would cover the player, so it goes above both. From a little farther off it fits in
    /// below the player's feet.
    /// </summary>
    static float LiftOverPlayer(Vector3 place, Vector3 up)
    {
        const float Close = 1.9f, Far = 2.2f;
        var way = (SceneUnitContainer.MainPlayer?.Position ?? place) - place;
        return MathF.Max(Vector3.Dot(way, up) / up.Y, 0) * Math.Clamp((Far - way.Length()) / (Far - Close), 0, 1);
    }

    /// <summary>
    /// A prisoner shows how long he stays. Strangers and other players have plates of their own, where they may be known at all.
    /// </summary>
    bool Show(ICharacterUnit unit, ICProperty property)
    {
        _MonsterName.Plain = unit switch
        {
            CharacterPrisoner { MyCage: { TimeLeft: > 0 } cage } => Tools.FormatTime_CN_hm((int)cage.TimeLeft),
            CharacterPrisoner or AIDrivePlayer or NetPawn => "",
            _ when property is RobHomePetProperty => NameOfGuard(property),
            _ => property.Name,
        };
        _MonsterHpCtrl.InitHp(property.CurHP, property.Attr.MaxHP);
        Paint(unit is MonsterComponent { IsAggressive: false } ? peaceful : hostile, unit is not CharacterPrisoner);
        return true;
    }

    bool Show(HomeUnitRobWall wall)
    {
        _MonsterName.Plain = "";
        _MonsterHpCtrl.InitHp(wall.CurHP, wall.MaxHP);
        Paint(peaceful, true);
        return true;
    }

    void Paint((Color Fill, Color Text) colors, bool showsHitPoints)
    {
        _MonsterHpCtrl.Show(showsHitPoints);
        _MonsterHpCtrl.ChangeHpColor(colors.Fill.R, colors.Fill.G, colors.Fill.B, colors.Fill.A);
        _HPVal.Color = colors.Text;
    }

    void Follow(UICharacterData data)
    {
        _MonsterHpCtrl.SetMonsterOldPercent();
        _MonsterHpCtrl.UpdateHp(data.CurHP, data.MaxHP);
        if (data.CurHP != 0)
            return;

        mbShow = false;
        myRoot.SetActive(false);
    }
}
