using Game.ServerCore.pb;
using Zell.GameData;
using Zell.Network;
using Zell.Scene;

namespace Zell.Character;

partial class HomeZombie
{
    /// <summary>Seconds for which a monster minds whom it has come for more than the host.</summary>
    const double Reunion = 25;

    /// <summary>What a dog is for another, in the tables' kinds of bodies.</summary>
    const int Hound = 16000;

    /// <summary>Some have come for a companion whom they have known, and dogs for the dog. Whoever strikes them draws them off.</summary>
    void SeekCompany()
    {
        if (myProperty?.CsvGenerator is not { } kind)
            return;

        if (LocalData.Instance.ZWaveParam.Seekers.TryGetValue(kind.iID, out var companion))
        {
            foreach (var hero in SceneUnitContainer.Heros)
            {
                if (hero is HeroComponent { IsAlive: true } known && known.Property.Data?.iID == companion)
                    Seek(known);
            }
        }
        else if (kind.iConfigID == Hound)
        {
            foreach (var friend in SceneUnitContainer.FriendPlayers)
            {
                if (friend is HomePetComponent { mAIStage: HomePetComponent.AIStage.Normal } dog)
                    Seek(dog);
            }
        }
    }

    /// <summary>A guest of the player's has struck him, and draws him off.</summary>
    public override void OnNetSkillAttacked(ActionResult actionResult, int atkerUnitSrl)
    {
        base.OnNetSkillAttacked(actionResult, atkerUnitSrl);
        if (!IsAlive)
            return;

        if (IsWaiting || isLurking)
            ComeOn();
        TurnTo(atkerUnitSrl, Grudge);
    }

    /// <summary>The player's guests see his blows coming, too.</summary>
    public override void OnSkillCasted(int skillId)
    {
        base.OnSkillCasted(skillId);
        if (UdpUnitWrapper.HasCompany && myProperty is FarmNetMonsterProperty { ResSrl: var serial })
            NetworkManager.Instance.MapProxy?.C2SFoeSkill(new()
            {
                resId = serial,
                skillId = skillId,
                facing = SkillMgr?.RunningSkill?.Aim is { } aim ? aim - Position : Heading,
                place = Position,
            });
    }

    /// <summary>Neither walls nor the dark hide an old acquaintance.</summary>
    void Seek(CharacterCombat known)
    {
        IsSceneSpawn = true;
        TurnTo(known.Srl, Reunion);
    }
}
