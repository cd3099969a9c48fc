/*
 * Runs a stage for trying out skills: it sets up an attacker, lists its skills and lets one of
 * them be taken, cast and edited. OnAwake fills mSkillList through InitData and then calls
 * TakeSkill, while the attacker itself appears only in OnStarted. TakeSkill turns the entry at
 * Index into mAttackId, the events, their displayed times and the editable Rows. OnUpdate then
 * advances the timer, reads input and steps a running cast. Whatever changes mSkillList must call
 * the AddSkill without arguments afterwards, so that the names match again.
 */
using System.Numerics;
using CSV;
using Engine;
using Wyx.Services;
using Zell.AssetLoad;
using Zell.Character;
using Zell.GameData;
using Zell.Messages;
using Zell.Scene;

/// <summary>A stage on which a role, a hero or a monster plays its skills event by event, while a designer changes their rows.</summary>
[Element("SkillEditorManager")]
public sealed partial class SkillEditorManager : WyxNetSingletonComponent<SkillEditorManager>, IWyxHandleMessage<CharacterMsg>
{
    const int Role = 0, Hero = 1, Monster = 2;

    /// <summary>
    /// In the order of Role, Hero and Monster, so a position in this array is a valid
    /// CharacterIndex.
    /// </summary>
    public static readonly string[] CharacterTypeList = ["主角", "同伴", "怪物"];

    /// <summary>
    /// Heroes that SpawnHero has already placed; each id is placed once.
    /// </summary>
    [NotCopied] readonly List<int> mAddHeroId = [];
    MainPlayerComponent? mMainPlayer;
    Label? lbl_skillTime;
    /// <summary>
    /// Kept from the role's row so that ChangeWeapon can add this group again after it has cleared
    /// the list; 0 if no role was set up.
    /// </summary>
    int mFakeDeadSkill;

    /// <summary>The skill under test.</summary>
    [field: ThreadStatic] public static int mAttackId { get; private set; }

    /// <summary>
    /// Each thread has its own copy, and OnAwake sets just that of the thread it runs on.
    /// </summary>
    [field: ThreadStatic] public static bool isAwake { get; private set; }

    /// <summary>A role, a hero or a monster, as <see cref="CharacterIndex"/> says.</summary>
    public int AttackerConfigID { get; set; } = 1;

    /// <summary>0 for a role, 1 for a hero, 2 for a monster.</summary>
    public int CharacterIndex { get; set; }

    /// <summary>Which of <see cref="mSkillList"/> is cast next.</summary>
    public int Index { get; set; }

    public int HeroId { get; set; } = 1;

    public int MonsterId { get; set; } = 1;

    public int WeaponId { get; set; } = 1;

    /// <summary>Where a further monster or hero appears.</summary>
    public Vector3 monsterV3 { get; set; }

    /// <summary>The rows are written back into their tables before each cast.</summary>
    public bool isCode { get; set; }

    /// <summary>The attacker's box is shown.</summary>
    public bool IsCanBound { get; set; }

    /// <summary>
    /// Holds the ids of single skills, since AddSkill replaces a group by its sub-skills.
    /// </summary>
    [field: NotCopied] public List<int> mSkillList { get; } = [];

    [field: NotCopied] public string[] mSkillNameList { get; private set; } = [];

    [field: NotCopied] public List<Bounds> _worldBoundsList { get; } = [];

    [field: NotCopied] public SkillRows? Rows { get; private set; }

    static LocalData Tables => LocalData.Instance;

    static MainPlayerInfo? Attacker => NetData.Instance.MainPlayerData;

    /// <summary>A user who steers by hand gives up the way to the target.</summary>
    public void Handle(CharacterMsg message)
    {
        // The or belongs to the pattern, so the check of State applies to both joystick codes.
        if (message.Code is CharacterMsg.MsgCode.JoystickMoveStart or CharacterMsg.MsgCode.JoystickMoveEnd
            && State == EventState.MoveToTarget)
            FsmSendEvent(nameof(End));
    }

    /// <summary>
    /// Relies on mAttackId, so it must follow ParseEvts.
    /// </summary>
    public void RefreshEditFields() => Rows = SkillRows.Of(mAttackId);

    /// <summary>
    /// Answers false, with nothing changed, for weapon 0, an unknown weapon or a missing attacker.
    /// Index is kept, so the skill taken is the one at the same position of the new list.
    /// </summary>
    public bool ChangeWeapon()
    {
        if (WeaponId == 0 || !Tables.Weapon.ContainsKey(WeaponId) || Attacker is not { } attacker)
            return false;

        // Comes before AtkSkillID is read, so the list is built from the attacker's state after
        // the change.
        FakeData.FakeChangeEquip(WeaponId, 0, 1);
        mSkillList.Clear();
        AddSkill(attacker.AtkSkillID);
        AddSkill(mFakeDeadSkill);
        AddSkill();
        TakeSkill();
        return true;
    }

    /// <summary>Makes the skill at <see cref="Index"/> the one under test, without casting it.</summary>
    public void TakeSkill()
    {
        ParseEvts();
        ParseFsmValue("StartTime");
        RefreshEditFields();
    }

    public void SpawnMonster()
    {
        if (Tables.MonsterGenerator.ContainsKey(MonsterId))
            EditorScene.SpawnMonster(new MonsterPropertyEditor(MonsterId), monsterV3, thinks: false);
    }

    public void SpawnHero()
    {
        if (mAddHeroId.Contains(HeroId) || !Tables.HeroInfos.ContainsKey(HeroId))
            return;

        mAddHeroId.Add(HeroId);
        NetData.Instance.HeroData = new NetHeroData();
        var hero = new HeroProperty(HeroId);
        // The cast drops the fraction, so a maximum of 0.6 would give 0; Math.Max keeps the hero
        // at 1 or more.
        hero.CurHP = Math.Max(1, (int)hero.Attr.MaxHP);
        CharacterSpawner.SpawnerHero(hero, monsterV3, Quaternion.Identity, false);
    }

    /// <summary>
    /// Clears first, so the list holds one box at most, and none while there is no attacker or it
    /// has no BoxCollider.
    /// </summary>
    public void TestBounds()
    {
        _worldBoundsList.Clear();
        if (mMainPlayer.OrNull()?.Object.GetBelow<BoxCollider>() is { } box)
            _worldBoundsList.Add(box.Bounds);
    }

    protected override void OnAwake()
    {
        isAwake = true;
        isCasting = false;
        EditorScene.Wake(this);
        WyxGameService.messageBus.Subscribe(this);
        // Must precede TakeSkill, which picks from the list that this fills.
        InitData();
        TakeSkill();
    }

    protected override void OnStarted()
    {
        lbl_skillTime = World.Current.Scenes.Current.Find<UIRoot>()?.Object.FindDeep("SkillTime")?.Get<Label>();
        mMainPlayer = EditorScene.SpawnAttacker(CharacterSpawner.SpawnEditorPlayer);
        EditorScene.Follow(mMainPlayer);
    }

    protected override void OnUpdate()
    {
        skillTimer += Time.Delta;
        ResourceManager.Instance.OnUpdate();
        // While a text field is selected, typing must not set off skills.
        if (!InputField.IsAnySelected)
            InputSkill();
        if (mSkillCall)
            StepCast();
        if (IsCanBound)
            TestBounds();
    }

    protected override void OnObjDestroy()
    {
        base.OnObjDestroy();
        // Pairs with Subscribe in OnAwake; without it the bus could still call Handle on a
        // destroyed stage.
        WyxGameService.messageBus.Unsubscribe(this);
        EditorScene.TearDown();
    }

    void InitData()
    {
        if (CharacterIndex == Role)
            InitMainPlayerData();
        else if (CharacterIndex == Hero)
            InitHeroData();
        else if (CharacterIndex == Monster)
            InitMonsterData();
        // Builds the names once, after the whole list is filled.
        AddSkill();
    }

    void InitMainPlayerData()
    {
        // Runs even for an id without a row; the skill list then just stays empty.
        FakeData.SetupFieldSceneByClass(AttackerConfigID);
        if (!Tables.DefaultCharacters.TryGetValue(AttackerConfigID, out var role))
            return;

        mFakeDeadSkill = role.iFakeDeadSkill;
        AddSkill(role.iBaseSkill);
        AddSkill(mFakeDeadSkill);
    }

    void InitHeroData()
    {
        FakeData.SetupFieldSceneByHeroConfig(AttackerConfigID);
        if (!Tables.HeroInfos.TryGetValue(AttackerConfigID, out var hero))
            return;

        FakeData.FakeChangeEquip(hero.iWeaponID, 0, 1);
        ParseHeroSKills(hero);
    }

    /// <summary>
    /// Takes group ids separated by # or ; and passes over words that are no number: "12#x;15"
    /// leaves 12 and 15.
    /// </summary>
    void ParseHeroSKills(CSVHeroInfo hero)
    {
        foreach (var word in hero.sRealCharacterSkills.Split('#', ';'))
        {
            if (Numbers.TryInt(word, out var group) && !mSkillList.Contains(group))
                AddSkill(group);
        }
    }

    /// <summary>
    /// The skills hang on the monster's AI row, not on the monster's own; if either row is missing,
    /// none are added.
    /// </summary>
    void InitMonsterData()
    {
        FakeData.SetupFieldSceneByConfig(AttackerConfigID);
        if (Tables.MonsterGenerator.TryGetValue(AttackerConfigID, out var monster))
            Tables.MonsterAI.GetValueOrDefault(monster.iMonsterAI)?.iListSkills.ForEach(AddSkill);
    }

    /// <summary>
    /// An unknown group adds nothing. Ids are appended without a check for duplicates.
    /// </summary>
    void AddSkill(int groupId) => mSkillList.AddRange(Tables.SkillMains.GetValueOrDefault(groupId)?.iListSubSkills ?? []);

    /// <summary>
    /// An id without a row gets "" instead of being left out, so that each name keeps the position
    /// of its id.
    /// </summary>
    void AddSkill() =>
        mSkillNameList = [.. mSkillList.Select(id => Tables.Skills.TryGetValue(id, out var skill) ? $"{id}--{skill.sSkillName}" : "")];
}
