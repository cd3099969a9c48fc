using Zell.AI;
using Zell.GameData;
using Zell.Messages;
using Zell.Scene;
using Zell.Utils;

namespace Zell.Character;

/// <summary>A person of the maps who is on the player's side.</summary>
public sealed class AIDriveFriendNpc : AIDriveHuman
{
    /// <summary>Metres within which a player in danger finds help.</summary>
    const float Earshot = 10;

    public FriendNpcProperty? Property { get; private set; }

    bool IsPlayerInNeed => Danger.Current.IsNear && SceneUnitContainer.MainPlayer?.Position.HorizonDistance(Position) < Earshot;

    public override List<int> AIUsableSkillIds => aiProperty?.aiData?.iListSkills ?? [];

    public void SetReturnBorn(bool returns) => mbReturnBorn = returns;

    public override void InitProperty(ICProperty p, bool enableAI)
    {
        base.InitProperty(p, enableAI);
        Property = p as FriendNpcProperty;
        mTargetPool = new TargetResult(EFaction.Player, this);
        InitAIProperty(p as IAIData, enableAI);
    }

    /// <summary>Only those can be attacked who are in trouble on a map: neither traders nor the people of the guide.</summary>
    public override bool CheckUnableAttack() => Property is not FarmFriendNpcProperty;

    public override AttackProperty CreateAttackProp() =>
        base.CreateAttackProp() with { inMapSrl = (Property as FarmFriendNpcProperty)?.ResSrl ?? 0 };

    /// <summary>Whoever has been helped rests in his place, unless he is struck again, or his helper is.</summary>
    protected override void OnUpdate()
    {
        if (Property is FarmFriendNpcProperty { IsDone: true } person)
        {
            var fights = person.IsUnderAttack || IsPlayerInNeed;
            if (fights != IsAIRuning && (fights || CanMove()))
            {
                PauseAI(!fights);
                if (!fights)
                    MoveTo(person.SpawnPos);
            }
        }

        base.OnUpdate();
    }

    protected override BuffManager CreateBuffManager() => new AIBuffManager(this);

    protected override void LoadClothes()
    {
        base.LoadClothes();
        foreach (var id in Property?.CsvGenerator?.iListNPCEquip ?? [])
        {
            if (LocalData.Instance.Equipment.TryGetValue(id, out var item))
                LoadPart(item.sEquipModelPath, item.iEquipPos, item.iEquipID);
        }
    }

    protected override void ChooseTarget(Mind mind, TargetResult pool) =>
        mind.Board.SetTarget(pool.Count > 0 && pool.Targets[0].Distance < mind.Row.fEyeSight ? pool.Targets[0] : null);

    protected override void OnPathStop(bool bReachEnd)
    {
        if (Property?.CsvGenerator is { } row)
            NetData.Instance.GuideInfo?.OnNpcPathStop(row.iID, Position);

        // He may have come to the player's side with what he has to give.
        if (Property is FarmFriendNpcProperty)
            Post(CharacterMsg.MsgCode.RefreshGroundInteraction);
    }

    protected override void OnObjDestroy()
    {
        Post(UIMsg.MsgCode.RemoveMiniMapIcon, mnSceneSrl);
        base.OnObjDestroy();
    }
}
