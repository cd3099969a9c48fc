using System.Numerics;
using Engine;
using Zell.Character;
using Zell.Scene;

namespace Game.Tests.Fakes;

/// <summary>A unit that stands where a test puts it and notes what it is given.</summary>
public class FakeUnit : ICharacterUnit, IViewedUnit
{
    public int Srl { get; set; }

    public Vector3 Position { get; set; }

    public Vector3 Direction { get; set; } = Vector3.UnitZ;

    public Vector3 RightDir => Vector3.UnitX;

    public Bounds mBound => default;

    public BoxCollider? mBoxBound => null;

    public int SceneQuadCellId { get; set; }

    public bool IsAlive { get; init; } = true;

    public bool IsRiding => false;

    public ICProperty? CProperty { get; init; }

    public bool? IsInView { get; private set; }

    public bool IsGone { get; private set; }

    public List<SceneObject?> Models { get; } = [];

    public List<SceneObject?> Effects { get; } = [];

    public AnimationClip[]? Clips { get; private set; }

    public virtual void RegisterToSceneMgr() => Srl = SceneUnitContainer.RegisterModel(this);

    public bool UnregisterToSceneMgr() => SceneUnitContainer.UnRegisterUnit(Srl);

    public Vector3 BoundTouchPoint(Vector3 dir) => Position;

    public void PlaySound(SoundClip clip, object? param)
    {
    }

    public void DestroySelf()
    {
        IsGone = true;
        UnregisterToSceneMgr();
    }

    public void OnModelLoaded(SceneObject? template, AnimationClip[]? clips, string modelPath)
    {
        Models.Add(template);
        Clips = clips;
    }

    public void OnEffectLoaded(SceneObject? template, object? param) => Effects.Add(template);

    public void OnInOutActiveView(bool bActive) => IsInView = bActive;

    public void RefreshQuality()
    {
    }

    public void Hitted(int unitsrl)
    {
    }

    public void OnAttacked(AttackProperty attackerProp, Vector3 bulletCenter)
    {
    }

    public void OnDeadDone()
    {
    }

    public void OnAnimSwitch(string stopAnim, string playAnimName, bool isLoopAnim, IReadOnlyList<int> playEffectIds, string soundPath)
    {
    }
}
