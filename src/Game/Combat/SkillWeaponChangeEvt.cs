using CSV;

namespace Zell.Character;

/// <summary>Puts another weapon into the caster's hand while a skill runs.</summary>
public sealed class SkillWeaponChangeEvt
{
    /// <summary>Travels with the load of that weapon.</summary>
    public sealed class WeaponChangeEvtData(SKillRuntime caller, CSVEvtWeaponChange csvData)
    {
        public SKillRuntime caller { get; } = caller;

        public CSVEvtWeaponChange csvData { get; } = csvData;
    }
}
