using CSV;
using Engine;
using Zell.AssetLoad;

namespace Zell.Character;

/// <summary>Puts another weapon into the caster's hand while a skill runs.</summary>
public sealed class SkillWeaponChangeEvt(CSVEvtWeaponChange data, CharacterCombat owner, SKillRuntime skill) : SkillBaseEvt
{
    public CSVEvtWeaponChange Data => data;

    public override float CallTime => data.fStartTime;

    protected override void Fire(SKillRuntime? caller)
    {
        if (owner.Exists() && data.sListWeaponModel is [var model, ..])
            ResourceManager.Instance.LoadInstance(new WeaponLoadReq(model, "", owner.Srl, new WeaponChangeEvtData(skill, data)));
    }

    /// <summary>Travels with the load of that weapon.</summary>
    public sealed class WeaponChangeEvtData(SKillRuntime caller, CSVEvtWeaponChange csvData)
    {
        public SKillRuntime caller { get; } = caller;

        public CSVEvtWeaponChange csvData { get; } = csvData;
    }
}
