using Engine;
using Game.ServerCore.pb;
using Zell.Scene;

namespace Zell.Character;

partial class NetPawn
{
    /// <summary>Who goes with him, by their rows.</summary>
    [NotCopied] readonly Dictionary<int, FriendsHero> team = [];
    List<HeroBaseInfo>? shownTeam;

    public FriendsHero? FindCompanion(int id) => team.GetValueOrDefault(id).OrNull();

    void UpdateTeam()
    {
        if (NetInfo?.Team is { } heroes && heroes != shownTeam)
            ShowTeam(heroes);
    }

    /// <summary>They are there while he is, and come and go as he calls them and sends them home.</summary>
    void ShowTeam(List<HeroBaseInfo> heroes)
    {
        var hasCome = shownTeam is null;
        shownTeam = heroes;
        foreach (var id in team.Keys.Where(id => !heroes.Exists(hero => hero.heroConId == id)).ToList())
        {
            team.Remove(id, out var gone);
            gone.OrNull()?.Leave();
        }

        foreach (var info in heroes.Where(info => !team.ContainsKey(info.heroConId)))
            team[info.heroConId] = CharacterSpawner.SpawnFriendsHero(info, this, hasCome);
    }

    void LeaveWithTeam()
    {
        foreach (var hero in team.Values)
            hero.OrNull()?.DestroySelf();
        team.Clear();
        shownTeam = null;
    }
}
