using CSV;

namespace Zell.Character;

/// <summary>An attribute that texts can name in three forms: its base, its flat value and its rate.</summary>
public sealed class AttrItem(CSVAttrDefine define)
{
    public readonly CSVAttrDefine define = define;

    public int Id => define.iAttrID;

    public int ValueId => define.iAttrValueId;

    public int RateId => define.iAttrRateId;

    public string Name => define.sAttrDefine;

    public string AblName => define.sAttrValueDefine;

    public string PctName => define.sAttrRateDefine;

    public string Desc => define.sAttrName;
}
