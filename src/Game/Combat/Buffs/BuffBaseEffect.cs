using CSV;

namespace Zell.Character;

/// <summary>A buff that leaves its owner free to move and fight, and only raises flags.</summary>
public abstract class BuffBaseEffect(int srl, CSVBuffConfig cfg, int addUnitSrl, CharacterCombat owner)
    : BuffRuntime(srl, cfg, addUnitSrl, owner)
{
    public override bool AllowMove => true;

    public override bool AllowSkill => true;

    public override bool AllowNormalAtk => true;
}

/// <summary>Its owner attacks only the one who caused it.</summary>
public sealed class BuffTaunt : BuffBaseEffect
{
    public BuffTaunt(int srl, CSVBuffConfig cfg, int addUnitSrl, CharacterCombat owner) : base(srl, cfg, addUnitSrl, owner) =>
        Expect(EBuffType.Taunt, nameof(BuffTaunt));
}

/// <summary>Only shows what the server does to its owner's values.</summary>
public class BuffAttrBase(int srl, CSVBuffConfig cfg, int addUnitSrl, CharacterCombat owner) : BuffBaseEffect(srl, cfg, addUnitSrl, owner);

/// <summary>Its owner can't be pushed or held.</summary>
public sealed class BuffArrogance : BuffAttrBase
{
    public BuffArrogance(int srl, CSVBuffConfig cfg, int addUnitSrl, CharacterCombat owner) : base(srl, cfg, addUnitSrl, owner) =>
        Expect(EBuffType.Arrogance, nameof(EBuffType.Arrogance));

    public override bool Arrogance => true;
}

/// <summary>Shields its owner from being held, hurt or chosen.</summary>
public sealed class BuffOperation(int srl, CSVBuffConfig cfg, int addUnitSrl, CharacterCombat owner)
    : BuffAttrBase(srl, cfg, addUnitSrl, owner)
{
    public override bool Arrogance => BuffType == EBuffType.ImmuneControl;

    public override bool Invincible => BuffType == EBuffType.Invincible;

    public override bool IsCannotSelect => BuffType == EBuffType.CannotSelect;
}
