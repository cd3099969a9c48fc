using CSV;

namespace Zell.GameData;

partial class FakeData
{
    public sealed class EditorMainPlayerInfo : MainPlayerInfo
    {
        public EditorMainPlayerInfo(int classId) : base(classId) => SetColors(csvData.iHairColor, csvData.iBodyColor);
    }

    /// <summary>A monster, played as the own character.</summary>
    public sealed class EditorEtcPlayerInfo(int configId, int lv) : BorrowedBody(Tables.MonsterGenerator[configId].iConfigID, lv);

    /// <summary>A hero, played as the own character.</summary>
    public sealed class EditorHeroPlayerInfo(int configId, int lv) : BorrowedBody(Tables.HeroInfos[configId].iConfigID, lv)
    {
        public CSVHeroInfo HeroData { get; set; } = Tables.HeroInfos[configId];
    }

    /// <summary>The first role's values in a model that is whole, so that no parts are put on.</summary>
    public abstract class BorrowedBody : MainPlayerInfo
    {
        protected BorrowedBody(int modelId, int lv) : base(CSVCharacter.DataList[0].iRoleType)
        {
            mModelCfg = Tables.ModelConfigs.GetValueOrDefault(modelId, mModelCfg);
            Level = lv;
            mCsvLevlExp = Tables.GetLevelExp(lv);
            CurPoint = 0;
            RefreshGrowthAttr();
            RefreshAttr();
            CurHP = (int)Attr.MaxHP;
        }

        public override string Name => "Fake";

        public override string ModelPath => mModelCfg.sModelPath;

        public override string HeadPath => "";

        public override string LegPath => "";

        public override string FeetPath => "";
    }
}
