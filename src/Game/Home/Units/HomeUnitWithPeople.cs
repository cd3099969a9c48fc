using Engine;
using Zell.AssetLoad;
using Zell.Character;
using Zell.GameData;
using Zell.Utils;

namespace Zell.Scene;

/// <summary>A building whose model has a place for a person of each role.</summary>
public abstract class HomeUnitWithPeople : HomeUnit
{
    readonly Dictionary<int, SceneObject> mCharacterSlots = [];

    protected List<CharacterPlayer> People { get; } = [];

    public override void DestroySelf()
    {
        ClearRestRoles();
        base.DestroySelf();
    }

    protected override void PostInitiateModel(SceneObject model)
    {
        base.PostInitiateModel(model);
        mCharacterSlots.Clear();
        foreach (var part in model.Children)
        {
            if (NameHas(part, "character") && SlotNumber(part.Name) is >= 1 and var roleId)
                mCharacterSlots.TryAdd(roleId, part);
        }
    }

    protected virtual void ClearRestRoles()
    {
        foreach (var person in People)
            person.OrNull()?.DestroySelf();
        People.Clear();
    }

    /// <summary>Puts somebody into the place of his role; null when the model has none.</summary>
    protected T? Seat<T>(int roleId, NetDisplayInfo looks, int motionState = PlayerMotionState.Stand) where T : CharacterPlayer, new()
    {
        if (!mCharacterSlots.TryGetValue(roleId, out var slot))
            return null;

        var item = new SceneObject("restChar") { Layer = Layers.Units };
        Tools.LinkToParent(item, slot);
        var person = item.Add<T>();
        item.GetOrAdd<BoxCollider>();
        item.GetOrAdd<RigidBody>().IsKinematic = true;
        person.RegisterToSceneMgr();
        person.InitProperty(looks, false);
        person.MotionState = motionState;
        ResourceManager.Instance.LoadInstance(new CharacterLoadReq(looks.ModelPath, looks.AnimPath, person.Srl));
        People.Add(person);
        return person;
    }
}
