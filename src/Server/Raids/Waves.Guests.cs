using CSV;
using Game.ServerCore.pb;
using Rules;
using Zell.Character;

namespace Server;

/// <summary>Who of the late comes to a player.</summary>
partial class Waves
{
    /// <summary>What a good weapon counts at most in the hand of who wears nothing: he can't take many blows.</summary>
    const int BareArms = 32;

    /// <summary>
    /// The level up to which a host is spared the sturdier ones for what he has in hand; each further one counts like a better weapon.
    /// </summary>
    const int Newcomer = 4;

    /// <summary>For more friends than these nobody comes besides: the yard is full.</summary>
    const int MostHelpers = 3;

    /// <summary>One for each of the late.</summary>
    static IEnumerable<int> KindsIn(CSVZombieWaveConfig? row) => (row?.sMonsters ?? "").Split(';')
        .Select(static text => ConfigText.ToIITuple(text, '#')).SelectMany(static kind => Enumerable.Repeat(kind.Item1, kind.Item2));

    /// <summary>
    /// Who comes along on one of a host's first nights, so that none is like the one before, and how many of them; nobody later on.
    /// </summary>
    (int Kind, int Count) GuestsOf(Player player) =>
        Param(GuestsRow).Split(';').ElementAtOrDefault(player.Get<WaveState>().Nights - 1) is { } guests
            ? ConfigText.ToIITuple(guests, '#')
            : default;

    /// <summary>The kind of whom a host hears beforehand: who comes along, or who leads the others on a later night; 0 for nobody.</summary>
    int HeraldOf(Player player, CSVZombieWaveConfig row) => GuestsOf(player) is { Kind: > 0 and var guest } ? guest
        : KindsFor(player, row, 0).Take(1).Intersect(Kinds(HeraldsRow)).FirstOrDefault();

    List<int> Kinds(int row) => [.. Param(row).Split(';').Select(Numbers.ToInt)];

    /// <summary>
    /// Guests take the places of the last who would come at once and for nothing particular. A strong host has sturdier ones to deal with on the
    /// first night, and later one whose clothes let him hardly feel the others.
    /// </summary>
    List<int> KindsFor(Player player, CSVZombieWaveConfig? row, int arms)
    {
        var kinds = KindsIn(row).ToList();
        var (guest, left) = GuestsOf(player);
        for (var i = kinds.Count - 1; i >= 0 && left > 0; i--)
        {
            if (Server.Tables.Monster(kinds[i])?.iListClanDamage is not [0, _, _])
                continue;

            kinds[i] = guest;
            left--;
        }

        var isFirst = player.Get<WaveState>().Nights == 0;
        var level = player.Get<RoleState>().Level;
        if (isFirst)
            Replace(SturdyRow, arms + Math.Max(0, level - Newcomer));
        else
            Replace(ClothesRow, ClothesOf(player));
        var company = TeamOf(player).Count;
        if (!isFirst && (company > 0 || kinds.Intersect(Kinds(LastRow)).Any()))
            Replace(GrownRow, level + company);
        if (!isFirst && HoldsGun(player))
            Replace(GunsRow, level);

        List<List<int>> turns = [Kinds(LastRow), Kinds(StrangersRow)];
        return kinds.ConvertAll(kind => turns.Find(turn => turn.Contains(kind)) is { } turn ? WhoseTurn(player, turn) : kind);

        void Replace(int row, int strength)
        {
            foreach (var (usual, sturdy, least) in Param(row).Split(';').Select(static text => ConfigText.ToIIITuple(text, '#')))
                kinds = kinds.ConvertAll(kind => kind == usual && strength >= least ? sturdy : kind);
        }
    }

    /// <summary>Somebody else comes last each night. For whoever is absent comes one who hasn't been there for long, nor is next, if he can.</summary>
    static int WhoseTurn(Player player, List<int> turn)
    {
        var state = player.Get<WaveState>();
        var usual = turn[state.Nights % turn.Count];
        return Enumerable.Range(turn.Count / 2, turn.Count).Select(step => turn[(state.Nights + step) % turn.Count]).Prepend(usual)
            .FirstOrDefault(kind => !state.Absent.Contains(kind), usual);
    }

    /// <summary>A stranger whom the player beats at his own place doesn't come to him in the next night, even if he has been announced.</summary>
    void Excuse(Killed killed)
    {
        var (player, monster) = killed;
        var state = player.Get<WaveState>();
        var stranger = Kinds(StrangersRow).Find(kind => Server.Tables.Monster(kind) is { } row && Server.Tables.SamePerson(row) == monster);
        if (stranger == 0 || state.Absent.Contains(stranger) || AreAtHomeOf(player))
            return;

        state.Absent.Add(stranger);
        if (state.Wave is { monsterAppearTime: 0 } wave && Row(wave.LuxuryLevel) is { } row)
            wave.guest = HeraldOf(player, row);
        Tell(player);
    }

    /// <summary>The companions at the player's side, by their rows.</summary>
    public static List<int> TeamOf(Player player) => [.. player.Get<Roster>().Team.Select(static hero => hero.Id)];

    /// <summary>Those who come for a companion at the player's side, whom they have known. On the first night nobody does.</summary>
    IEnumerable<int> SeekersOf(Player player)
    {
        if (player.Get<WaveState>().Nights == 0)
            return [];

        var team = TeamOf(player);
        return Param(SeekersRow).Split(';').Select(static text => ConfigText.ToIITuple(text, '#')).Where(seeker => team.Contains(seeker.Item2))
            .Select(static seeker => seeker.Item1);
    }

    bool ComesLast(int kind) => Kinds(LastRow).Contains(kind) || Kinds(StrangersRow).Contains(kind);

    /// <summary>For each friend at the host's side two thirds of each lot come twice, so that both have somebody to deal with all night.</summary>
    IEnumerable<int> GuestsShare(Player player, List<int> kinds) =>
        kinds.Where(kind => !HasWish(kind) && !ComesLast(kind)).GroupBy(WaitOf)
            .SelectMany(static lot => lot.Take((2 * lot.Count() + 2) / 3)).SelectMany(kind => Enumerable.Repeat(kind, HelpersOf(player)));

    int HelpersOf(Player player) => Math.Min(MostHelpers, Server.Feature<HomeCompany>().GuestsOf(player).Count());

    /// <summary>
    /// The hit points of one of the late: whoever has several companions has hardier ones to deal with, or he could look on, and a gun helps them as
    /// well. Who comes last is to be reckoned with, whatever his host strikes or shoots with, and stands as long when friends strike him, too. On the
    /// first night companions don't count.
    /// </summary>
    int VigourFor(Player player, int kind)
    {
        if (Server.Tables.Monster(kind) is not { } row)
            return 0;

        var isFirst = player.Get<WaveState>().Nights == 0;
        var hasGun = HoldsGun(player);
        var seconds = Kinds(VigourRow).ElementAtOrDefault(hasGun ? 2 : isFirst ? 0 : 1);
        var usual = ComesLast(kind) ? (1 + HelpersOf(player)) * Fighters.Vigour(Server, player, row, seconds) : row.iMaxHP;
        var help = TeamOf(player).Count - 1 + (hasGun ? 1 : 0);
        return !isFirst && TeamOf(player).Count > 1 ? usual * (100 + help * Numbers.ToInt(Param(HelpRow))) / 100 : usual;
    }

    /// <summary>
    /// Whoever calls his companions when the late are there has as hard a night as if he had done so before: all of them grow hardier. So does he who
    /// comes last when a friend joins his host, and when one leaves he is again as he would have been, unless somebody has struck him.
    /// </summary>
    public void SeeCompany(Player player)
    {
        if (!AreAtHomeOf(player) || HomeOf(player) is not { } home)
            return;

        var answer = new ProtoMapResAttackResponse();
        foreach (var late in home.Wave)
        {
            var before = UnitMaker.MostHealthOf(late);
            var most = VigourFor(player, late.resDataId);
            if (most == 0 || most == before || (most < before && late.resHp < before) || Server.Tables.Monster(late.resDataId) is not { } row)
                continue;

            late.resHp = (int)Math.Ceiling((double)late.resHp * most / before);
            late.attrs.Clear();
            late.attrs.AddRange(UnitMaker.AttributesOf(Server.Tables, row, most));
            answer.attackResInfos.Add(new AttackResInfo { resId = late.resId, resHp = late.resHp, mostHp = most });
        }

        if (answer.attackResInfos.Count > 0)
            Server.Feature<HomeCompany>().PartyOf(player).ForEach(fighter => fighter.Send(answer));
    }

    bool HoldsGun(Player player) => Fighters.WeaponOf(Server.Tables, player) is { IsGun: true };

    /// <summary>More than 0 for who lets the others go first, less for who joins them against an armed host.</summary>
    int WaitOf(int kind) => Server.Tables.Monster(kind)?.iListClanDamage is [var wait, ..] ? wait : 0;

    /// <summary>Who wants one thing comes whoever lives there.</summary>
    bool HasWish(int kind) => Server.Tables.Monster(kind)?.iListClanDamage is [_, _, _, _, ..];

    /// <summary>One more follows the others to who has met them before.</summary>
    bool IsForNewHosts(CSVZombieWaveConfig? row) => Server.Tables.CSVZombieWaveConfig.Find(other => other.iLuxuryMin == row?.iLuxuryMin) == row;

    /// <summary>How many follow the others to a player, by the clothes that he wears and the best weapon that he has on him.</summary>
    int ArmsOf(Player player)
    {
        var weapon = WeaponsOf(player).Select(static weapon => weapon.iDamage).DefaultIfEmpty().Max();
        var clothes = ClothesOf(player);
        var arms = Math.Min(2 * weapon, BareArms + 2 * clothes) + clothes;
        return Param(ArmsRow).Split(';').Select(Numbers.ToInt).Count(step => step > 0 && arms >= step);
    }

    IEnumerable<CSVWeapon> WeaponsOf(Player player)
    {
        var own = player.Get<Belongings>();
        return own.Worn.Values.Concat(own.Belt).Concat(own.Pocket).Concat(own.ExtraBag)
            .Select(item => Server.Tables.Weapon(item.itemId)).OfType<CSVWeapon>();
    }

    int ClothesOf(Player player) => player.Get<Belongings>().Worn.Values.Sum(item => Server.Tables.Equipment(item.itemId)?.iArmor ?? 0);

    /// <summary>
    /// What one of them carries. Who was here a short while ago has only what he found on the way; but who comes last costs his host as much health
    /// as ever, and leaves half of what he is known for.
    /// </summary>
    public IEnumerable<int> DropsOf(Player player, CSVMonsterGenerator late) =>
        player.Get<WaveState>().IsPoor ? late.iListDropId.TakeLast(ComesLast(late.iID) ? (late.iListDropId.Count + 1) / 2 : 1) : late.iListDropId;
}
