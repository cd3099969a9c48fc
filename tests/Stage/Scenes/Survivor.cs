using System.Numerics;
using Engine;
using Zell.Character;
using Zell.Scene;

namespace Stage.Scenes;

/// <summary>Somebody who wanders about the stage, or keeps doing one thing.</summary>
sealed class Survivor : CharacterPlayer
{
    const float Range = 6.5f;

    double nextWalk;

    /// <summary>The movement of a skill that is done again and again; null to wander.</summary>
    public string? Act { get; set; }

    public override void RegisterToSceneMgr() => mnSceneSrl = SceneUnitContainer.RegisterFriendPlayer(this);

    protected override void OnUpdate()
    {
        base.OnUpdate();
        if (Time.Now < nextWalk)
            return;

        nextWalk = Time.Now + 1.6f;
        if (Act is not null)
        {
            AnimController?.OnSkill(Act, 1);
            return;
        }

        var random = World.Current.Random;
        if (!PathFinding)
            MoveTo(new Vector3(random.Range(-Range, Range), 0, random.Range(-Range, Range)), EAIMoveType.Patrol);
    }
}
