using System.Runtime.InteropServices;
using Engine;
using Zell.Scene;
using Zell.Utils;

namespace Zell.AssetLoad;

/// <summary>Asks for a sound that a unit makes.</summary>
public sealed class SoundClipLoadReq(string resPath, int srl, SoundClipLoadReq.Param? param = null) : IModelLoadRequset(srl)
{
    public const int SkillSound = 1;
    public const int AnimSound = 2;

    public override string ObjectPath => resPath;

    public override void OnObjectLoaded(AssetVO? vo)
    {
        if (mSceneSrl == 0)
            return;

        if (vo?.Asset is not SoundClip clip)
            MyLog.LogWarning($"{ObjectPath}资源不存在");
        else if (FindRequester<IModelUnit>("SoundClipLoadReq ") is { } unit)
            unit.PlaySound(clip, param);
    }

    /// <summary>Tells the unit what the sound belongs to.</summary>
    public sealed class Param
    {
        [ThreadStatic] static Dictionary<(int, int), Param>? ofSkills;
        [ThreadStatic] static Dictionary<(string, bool), Param>? ofMovements;

        public Param(int skillId, int evtId)
        {
            soundType = SkillSound;
            this.skillId = skillId;
            this.evtId = evtId;
        }

        public Param(string animName, bool loopAnim)
        {
            soundType = AnimSound;
            this.animName = animName;
            this.loopAnim = loopAnim;
        }

        public int soundType { get; }

        public int skillId { get; }

        public int evtId { get; }

        public string? animName { get; }

        public bool loopAnim { get; }

        /// <summary>The one that all share who make this sound of a skill.</summary>
        public static Param Of(int skillId, int evtId) =>
            CollectionsMarshal.GetValueRefOrAddDefault(ofSkills ??= [], (skillId, evtId), out _) ??= new(skillId, evtId);

        /// <summary>The one that all share who make the sound of this movement.</summary>
        public static Param Of(string animName, bool loopAnim) =>
            CollectionsMarshal.GetValueRefOrAddDefault(ofMovements ??= [], (animName, loopAnim), out _) ??= new(animName, loopAnim);
    }
}
