using System.Numerics;
using Engine;
using Zell.GameData;
using Zell.Scene;
using Zell.Utils;

namespace Zell.Character;

/// <summary>
/// Leaves a player alone who reads what the guide tells him, and for a moment afterwards. It is for whoever stays where he is: nobody slips
/// past the late under a text.
/// </summary>
public sealed class Respite
{
    /// <summary>
    /// Metres that a player may walk on before he counts as somebody who doesn't read. Where he stops after all he reads on, but doesn't get them
    /// again.
    /// </summary>
    const float Room = 5;

    /// <summary>Metres by which a player has moved of his own accord.</summary>
    const float Step = 0.2f;

    Vector3 begun;
    float room;
    Vector3? backAt;
    double backSince;
    int backWith;
    int shownIn = int.MinValue;
    int readIn = int.MinValue;
    double readAt = double.NegativeInfinity;

    public static Respite Current => World.Current.Get<Respite>();

    /// <summary>After a lost link nothing is loaded.</summary>
    bool HasJustCome => LoadingSceneComponent.IsArriving || Time.Now - backSince < LoadingSceneComponent.LookAroundTime;

    static int Health => NetData.Instance.MainPlayerData?.CurHP ?? 0;

    /// <summary>Whoever is after him waits.</summary>
    public bool IsReading => readIn >= Time.Frame - 1;

    /// <summary>Whoever isn't after him yet doesn't notice him: he has just arrived, or has just read something.</summary>
    public bool IsLookingAround => LoadingSceneComponent.IsArriving || Time.Now - readAt < LoadingSceneComponent.LookAroundTime;

    /// <summary>
    /// He has come back to a fight in the middle of which he had left the game, or lost his link. Everybody stands still until he has had time
    /// to look, or does something himself, if only for his wounds.
    /// </summary>
    public bool IsBack
    {
        get
        {
            if (backAt is { } place && !(HasJustCome && SceneUnitContainer.MainPlayer is CharacterCombat player
                && player.Position.HorizonDistance(place) < Step && player.SkillMgr?.RunningSkill is null && Health <= backWith))
                backAt = null;
            return backAt is not null;
        }
    }

    /// <summary>Is told when the player is put where he stood in the fight.</summary>
    public void OnBack(Vector3 place)
    {
        backAt = place;
        backSince = Time.Now;
        backWith = Health;
    }

    /// <summary>Is told in every frame in which one of the guide's texts is up.</summary>
    public void OnReading()
    {
        if (SceneUnitContainer.MainPlayer is not { } player)
            return;

        if (shownIn < Time.Frame - 1)
            BeginAt(player.Position, Room);
        shownIn = Time.Frame;
        if (begun.HorizonDistance(player.Position) > room)
        {
            if (player is CharacterMovable { CurSpeed: > 0 })
                return;

            BeginAt(player.Position, Step);
        }

        readIn = Time.Frame;
        readAt = Time.Now;
    }

    /// <param name="place">Where he reads.</param>
    /// <param name="metres">How far he may go from there.</param>
    void BeginAt(Vector3 place, float metres)
    {
        begun = place;
        room = metres;
    }
}
