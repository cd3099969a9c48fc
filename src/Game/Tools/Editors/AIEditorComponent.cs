using System.Numerics;
using Engine;
using Wyx.Services;
using Zell.AssetLoad;
using Zell.Character;
using Zell.GameData;
using Zell.Messages;

namespace Zell.Scene;

/// <summary>Lets a designer watch how one monster behaves, and strike it with 1.</summary>
[Element("AIEditorComponent")]
public sealed class AIEditorComponent : WyxNetSingletonComponent<AIEditorComponent>
{
    /// <summary>The player's role.</summary>
    public int AttackerConfigIID { get; set; } = 1;

    public int monsterGeneratorId { get; set; } = 1000;

    public void SpawnPlayers()
    {
        EditorScene.SpawnAttacker(CharacterSpawner.SpawnPlayer);
        if (LocalData.Instance.MonsterGenerator.ContainsKey(monsterGeneratorId))
            EditorScene.SpawnMonster(new MonsterProperty(monsterGeneratorId, null), Vector3.Zero, thinks: true);
    }

    public void InitCamera() => EditorScene.Follow(SceneUnitContainer.MainPlayer as Component);

    protected override void OnAwake()
    {
        EditorScene.Wake(this);
        FakeData.SetupFieldSceneByClass(AttackerConfigIID);
    }

    protected override void OnStarted()
    {
        SpawnPlayers();
        InitCamera();
    }

    protected override void OnUpdate()
    {
        ResourceManager.Instance.OnUpdate();
        if (Input.Current.WentUp(Key.Digit1) && !InputField.IsAnySelected)
            Post(CharacterMsg.MsgCode.UseSkill, CharacterMsg.UseSkillClickOnce);
    }

    protected override void OnObjDestroy()
    {
        base.OnObjDestroy();
        EditorScene.TearDown();
    }
}
