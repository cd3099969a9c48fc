using System.Globalization;
using System.Numerics;
using CSV;
using Engine;
using Rules;
using Zell.GameData;
using Zell.Messages;
using Zell.Utils;

namespace Zell.UI;

partial class HomeBuildItemList
{
    /// <summary>One thing that can be built, or why it can't.</summary>
    sealed class BuildItem
    {
        const float Faded = 0.6f;

        /// <summary>How high over a card the note about it stands, so that it covers no other and no tab.</summary>
        const float OverCards = 230;

        /// <summary>By how much the picture of a floor or a wall makes room for what it is made of.</summary>
        const float Aside = 22;

        static readonly Color Short = new(1, 0, 0);

        readonly SceneObject root;
        readonly CSVHomeBuildModel model;
        readonly List<(int Id, int Count)> mlNeedItems;
        EBuildDrawingState mUseState;

        /// <summary>Its object takes the model's id as its name, by which the guide finds it.</summary>
        public BuildItem(SceneObject root, long itemSrl, CSVHomeBuildModel model, NetDrawingData? drawing)
        {
            this.root = root;
            ItemSrl = itemSrl;
            this.model = model;
            DrawingData = drawing;
            mlNeedItems = HomeRules.ParseItems(model.sNeedItem);
            root.Name = Number(BuidId);
            root.Find<Button>("").Clicked = OnBuildItemClicked;
            root.Find<Button>("").PointedAt = TellCost;
            root.Find<Sprite>("icon").Image = Tables.ItemAll.GetValueOrDefault(BuidId)?.sIconPath ?? "";
            if (IsInfra)
                root.Find("icon")!.Transform.LocalPosition -= new Vector3(Aside, 0, 0);
            root.Find<Label>("Name/Text").Text = drawing?.Draw?.sDrawingName ?? model.sBuildName;
            Selected(false);
            RefreshBuildable();
        }

        /// <summary>The item in the bags or the boxes that becomes the building; 0 for none.</summary>
        public long ItemSrl { get; }

        public int BuidId => model.iBuildID;

        public NetDrawingData? DrawingData { get; }

        public string Name => root.Name;

        public Vector2 Size => root.Get<Widget>()!.Size;

        /// <summary>The middle of its right edge, in the world.</summary>
        public Vector3 End => root.Transform.ToWorld(Vector3.UnitX * root.Get<Widget>()!.High.X);

        /// <summary>The player's level is still too low for it.</summary>
        public bool IsFuture => DrawingData is { BuildDrawingState: EBuildDrawingState.LevelLock };

        public required Action<int> ClickCallBack { get; init; }

        public required Action TellUnlearnt { get; init; }

        bool IsInfra => model.iType == NetHomeBuild.type_base;

        public bool Is(SceneObject card) => card == root;

        public void Place(int index) => root.SetIndex(index);

        /// <summary>Tells whether the diary asks for it.</summary>
        public void Mark(bool isWanted) => Show("Wanted", isWanted);

        public void Selected(bool isSelected) => Show("sel", isSelected);

        public void RefreshBuildable()
        {
            var hasMaterials = ItemSrl != 0 || mlNeedItems.TrueForAll(need => NetData.Instance.HasInStock(need.Id, need.Count));
            mUseState = DrawingData?.BuildDrawingState ?? (hasMaterials ? EBuildDrawingState.Buildable : EBuildDrawingState.NeedRes);

            // What stands there already may have been a present, and needn't be learnt any more.
            var isBuilt = NetData.Instance.MyHomeData?.IsMaxBuildAmount(model) == true;
            var left = isBuilt ? 0 : model.iMaxAmount - (NetData.Instance.MyHomeData?.GetBuildCount(model) ?? 0);
            if (isBuilt)
                mUseState = EBuildDrawingState.Overflow;
            var isLearnt = mUseState is EBuildDrawingState.NeedRes or EBuildDrawingState.Buildable or EBuildDrawingState.Overflow;
            var ready = (Player?.Inventory?.GetItemCountOnPlayerById(BuidId) ?? 0) + Stores.CountOf(BuidId);
            Show("DrawingLock", mUseState == EBuildDrawingState.DrawingLock);
            Show("LevelLock", mUseState == EBuildDrawingState.LevelLock);
            Show("PointLock", mUseState == EBuildDrawingState.PointLock);
            Show("NeedRes", mUseState == EBuildDrawingState.NeedRes);
            Show("Buildable", mUseState == EBuildDrawingState.Buildable && !IsInfra && ready > 0);
            root.Find<Label>("Buildable/num").Plain = Number(ready);
            ShowMaterials();
            if (DrawingData?.Draw is { } row)
                ShowLocks(row);

            var standing = IsInfra || model.iMaxAmount > 0 ? 0 : NetData.Instance.MyHomeData?.GetUniqueBuildCount(BuidId) ?? 0;
            Show("Standing", standing > 0 && isLearnt);
            root.Find<Label>("Standing/num").Plain = Number(standing);

            Show("buildableCount", model.iMaxAmount > 0 && isLearnt);
            root.Find<Label>("buildableCount/num").Text = Tables.Format(left > 0 ? "txt_current_buildable_count" : "txt_home_all_built", left);
            root.Find<Sprite>("icon").Alpha = mUseState == EBuildDrawingState.Buildable ? 1 : Faded;
        }

        public void OnBuildItemClicked()
        {
            if (!IsInfra)
                ClickCallBack(DrawingData?.DrawingId ?? 0);
            if (mUseState == EBuildDrawingState.Overflow && Edit?.TakeStanding(model) == true)
            {
                ShowTip("txt_home_stands_here");
                Post(UIMsg.MsgCode.ClearSelHomeBuildItem);
                return;
            }

            if (mUseState is EBuildDrawingState.Overflow or EBuildDrawingState.LevelLock)
            {
                ShowTip(mUseState == EBuildDrawingState.Overflow ? "txt_max_build_amount" : "等级不足", DrawingData?.Draw?.iStudyRoleLevel);
                return;
            }

            if (mUseState == EBuildDrawingState.PointLock)
            {
                Edit?.SetCreateBuildId(0, 0, 0);
                TellUnlearnt();
            }
            else
            {
                Edit?.SetCreateBuildId(BuidId, ItemSrl, DrawingData?.DrawingId ?? 0);
            }
            Edit?.EnterCreateMode();
            Post(UIMsg.MsgCode.RefreshHomeBuildItemList, BuidId);
            Post(UIMsg.MsgCode.RefreshHomeBuildDrawingPanel, IsInfra ? new NetDrawingData(BuidId, false, true, null) : DrawingData);
        }

        /// <summary>Says under the mouse what the thing is for, what it takes, and what of that is lacking.</summary>
        void TellCost(bool isOver)
        {
            if (!isOver || ItemSrl != 0)
            {
                Tooltip.HideCurrent();
                return;
            }

            var cost = DrawingData?.Draw is { } row ? [.. row.iListStuffIDs.Zip(row.iListStuffCounts)] : mlNeedItems;
            var text = Tables.Format("txt_home_takes", Tables.ListItems(cost));
            if (!IsInfra && Tables.ItemAll.GetValueOrDefault(BuidId) is { sDesc.Length: > 0 } thing)
                text = $"{thing.sDesc}\n\n{text}";
            if (Stores.FindLacking(cost) is { Count: > 0 } lacking)
                text += $"\n\n{Stores.TellLacking(lacking)}";
            if (mUseState == EBuildDrawingState.PointLock)
                text += $"\n\n{Tables.GetString("未解锁")}";
            UIItemToolTipManager.ReCreatUIToolTip(
                UIItemToolTipManager.Join(root.Find<Label>("Name/Text").Text, text),
                TooltipPlace.Beside(root) + Vector3.UnitY * OverCards * TooltipPlace.Scale, PathDef.CommonGroup.UIItemTip, 0, false, 0);
        }

        static string Number(int value) => value.ToString(CultureInfo.InvariantCulture);

        void Show(string path, bool isShown) => root.Find(path)!.SetActive(isShown);

        /// <summary>Floors and walls show what they are made of.</summary>
        void ShowMaterials()
        {
            var needs = IsInfra ? mlNeedItems : [];
            ShowMaterial("needItem", "count", needs.ElementAtOrDefault(0));
            ShowMaterial("needItem2", "count2", needs.ElementAtOrDefault(1));
        }

        void ShowMaterial(string icon, string label, (int Id, int Count) need)
        {
            Show(icon, need.Id != 0);
            Show(label, need.Id != 0);
            root.Find<Sprite>(icon).Image = Tables.ItemAll.GetValueOrDefault(need.Id)?.sIconPath ?? "";
            root.Find<Label>(label).Text = ItemCell.NeedText(NetData.Instance.GetStockCount(need.Id), need.Count);
        }

        void ShowLocks(CSVDrawing row)
        {
            var points = root.Find<Label>("PointLock/SkillPiontBg/Num");
            points.Plain = Number(row.iStudyNeedPoint);
            points.Color = Player?.CurPoint >= row.iStudyNeedPoint ? Color.White : Short;
            root.Find<Label>("LevelLock/Num").Text = Tables.Format("txt_player_level", row.iStudyRoleLevel);
        }
    }
}
