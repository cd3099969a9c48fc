using System.Numerics;
using Engine;
using Wyx.Services;
using Zell.AssetLoad;
using Zell.Character;
using Zell.GameData;
using Zell.Messages;

namespace Zell.Scene;

/// <summary>Lets a designer cast one skill at a monster as the game would, with 1, and try two buffs, with 2 and 3.</summary>
[Element("SkillEditorComponent")]
public sealed class SkillEditorComponent : WyxNetSingletonComponent<SkillEditorComponent>
{
    MainPlayerComponent? mMainPlayer;

    /// <summary>A role, or else a monster.</summary>
    public int AttackerConfigID { get; set; } = 1;

    public bool isMainCharacter { get; set; } = true;

    public int MonsterId { get; set; } = 1;

    public int testSkillId { get; set; } = 1;

    public int testBuffConfiglId1 { get; set; } = 1;

    public int testBuffConfiglId2 { get; set; } = 1;

    [field: NotCopied] public SkillRows? Rows { get; private set; }

    public void RefreshEditFields() => Rows = SkillRows.Of(testSkillId);

    public void SpawnPlayers()
    {
        mMainPlayer = EditorScene.SpawnAttacker(CharacterSpawner.SpawnEditorPlayer);
        if (LocalData.Instance.MonsterGenerator.ContainsKey(MonsterId))
            EditorScene.SpawnMonster(new MonsterPropertyEditor(MonsterId), Vector3.Zero, thinks: false);
    }

    public void InitCamera() => EditorScene.Follow(mMainPlayer);

    protected override void OnAwake()
    {
        EditorScene.Wake(this);
        if (isMainCharacter)
            FakeData.SetupFieldSceneByClass(AttackerConfigID);
        else
            FakeData.SetupFieldSceneByConfig(AttackerConfigID);
        RefreshEditFields();
    }

    protected override void OnStarted()
    {
        SpawnPlayers();
        InitCamera();
    }

    protected override void OnUpdate()
    {
        ResourceManager.Instance.OnUpdate();
        if (InputField.IsAnySelected)
            return;

        if (Input.Current.WentUp(Key.Digit1))
            Post(CharacterMsg.MsgCode.EditorUseSkill, testSkillId);
        else if (Input.Current.WentUp(Key.Digit2))
            AddBuff(testBuffConfiglId1);
        else if (Input.Current.WentUp(Key.Digit3))
            AddBuff(testBuffConfiglId2);
    }

    protected override void OnObjDestroy()
    {
        base.OnObjDestroy();
        EditorScene.TearDown();
        LocalData.Instance.DestroyInstance();
    }

    static void AddBuff(int id) => (SceneUnitContainer.MainPlayer as CharacterCombat)?.BuffMgr?.AddBuffDirectly(id, Vector3.Zero);
}
