/*
 * Checks what a character wears while the parts of his look arrive in any order, late or not at
 * all. Spawn writes the model into the shared tables, asks for the body and returns as soon as
 * that is there; clothes may still be on their way then. Settle lets the outstanding loads finish,
 * after which Worn tells the path worn in a slot. The tests of skin and hair build a
 * PlayerBodyEquipModel directly and need no loading.
 */
using Engine;
using Game.Tests.Resources;
using Zell.AssetLoad;
using Zell.Character;
using Zell.GameData;

namespace Game.Tests.Character;

public class DressTests : IDisposable
{
    const string Body = "Char/Hero/Heroine";
    const string Coat = "Char/Hero/Hero01";

    readonly ResourceWorld files = new();

    public void Dispose() => files.Dispose();

    [GameFact]
    public void Who_lacks_a_piece_of_clothing_is_shown_as_soon_as_the_rest_is_there()
    {
        var walker = Spawn(new() { sModelPath = Body, sClothe = Coat, sLegPath = "Char/Hero/Missing", sFeetPath = "Char/Missing/Boots" });
        // The body is there, but he stays hidden while clothes are still awaited.
        Assert.False(walker.Object.ActiveSelf);
        files.Settle();

        Assert.True(walker.Object.ActiveInHierarchy);
        // The missing trousers leave the path of the body itself in the leg slot.
        Assert.Equal((Coat, Body), (Worn(walker).GetPath(NetEquipmentSlot.torso), Worn(walker).GetPath(NetEquipmentSlot.leg)));
        foreach (var text in new[] { "bundlePath 丢失", "未加载成功", "\"Char/Hero/Missing\" can't be worn",
            "\"Char/Missing/Boots\" can't be worn" })
            files.World.Expect(text);
    }

    [GameFact]
    public void The_last_choice_for_a_place_is_worn()
    {
        var walker = Spawn(new() { sModelPath = Body });
        walker.LoadPart(Coat, NetEquipmentSlot.torso, 0);
        walker.LoadPart("Char/Hero/E_Flame", NetEquipmentSlot.torso, 0);
        // Both pieces were asked for before either was awaited, so the order of the calls decides
        // and not the order of arrival.
        files.Settle();
        Assert.Equal("Char/Hero/E_Flame", Worn(walker).GetPath(NetEquipmentSlot.torso));
        Assert.True(walker.SnycAppearance());
        // The model names no clothes, so going back to it puts the body's own path in the slot at
        // once, without another Settle.
        Assert.Equal(Body, Worn(walker).GetPath(NetEquipmentSlot.torso));
    }

    [GameFact]
    public void What_was_changed_back_before_it_came_is_not_worn()
    {
        var walker = Spawn(new() { sModelPath = Body, sClothe = Coat });
        files.Settle();
        walker.LoadPart("Char/Hero/E_Flame", NetEquipmentSlot.torso, 0);
        // The flame is still loading when the look of the model is restored; its arrival during
        // Settle must not replace the coat.
        walker.SnycAppearance();
        files.Settle();
        Assert.Equal(Coat, Worn(walker).GetPath(NetEquipmentSlot.torso));
    }

    [GameFact]
    public void A_weapon_that_comes_after_it_was_put_away_stays_out_of_the_hand()
    {
        var walker = Spawn(new() { sModelPath = Body });
        walker.WeaponTR = walker.Transform;
        // Called directly, as at the end of a load, while no weapon is drawn. WeaponTR is set, so
        // the empty hand is not for want of a place.
        walker.OnWeaponLoaded(new SceneObject("axe"), null, "Axe", new WeaponInfo(new()));
        Assert.Null(walker.mWeaponEquip!.CurModel);
    }

    [GameFact]
    public void Clothes_cut_the_skin_that_they_cover_out_of_this_body_alone()
    {
        var whole = new Texture(1, 2, [9, 9, 9, 255, 9, 9, 9, 255]);
        var skin = new Material("Standard");
        skin.Set("_MainTex", whole);
        var renderer = new SceneObject("Body").Add<SkinnedRenderer>();
        renderer.Materials = [skin];
        LocalData.Instance.Equipment[7] = new() { sBodyMaskPath = "Icon/Item/1001" };
        var body = new PlayerBodyEquipModel(renderer.Object, Body, false, 0, 0);

        body.AttachSubModel(new SceneObject("Hat"), NetEquipmentSlot.head, Coat, 7);
        // The same mask row 7 cuts nothing when the piece is worn on the head; on the torso it
        // clears the first of the two pixels.
        Assert.Equal((255, 255), Left());
        body.RemoveSubItem(NetEquipmentSlot.head);
        body.AttachSubModel(new SceneObject("Coat"), NetEquipmentSlot.torso, Coat, 7);
        Assert.Equal((0, 255), Left());
        // The material handed in keeps its whole texture, so other bodies that share it don't lose
        // their skin.
        Assert.Same(whole, skin.GetTexture("_MainTex"));
        body.RemoveSubItem(NetEquipmentSlot.torso);
        Assert.Equal((255, 255), Left());

        (int, int) Left() => renderer.Materials[0].GetTexture("_MainTex")!.Pixels is var pixels ? (pixels![3], pixels[7]) : default;
    }

    [GameFact]
    public void The_first_role_has_its_hair_in_the_second_material_of_its_body()
    {
        var brown = new Color(0.4f, 0.2f, 0);
        // Only role 1 gets the colour, and in the second material; for role 2 both stay white.
        foreach (var (role, expected) in new[] { (1, brown), (2, Color.White) })
        {
            var renderer = new SceneObject("Body").Add<SkinnedRenderer>();
            renderer.Materials = [new Material("Standard"), new Material("Standard")];
            new PlayerBodyEquipModel(renderer.Object, Body, false, 0, 0, role).SetHairColor(brown);
            Assert.Equal((Color.White, expected), (renderer.Materials[0].Color, renderer.Materials[1].Color));
        }
    }

    static PlayerBodyEquipModel Worn(Walker walker) => (PlayerBodyEquipModel)walker.BodyEquip!;

    /// <summary>
    /// The model takes row 0 and the role row 1, so a later call replaces the earlier one. The
    /// centre bone "part" is not found in the body, hence the message expected before returning.
    /// </summary>
    Walker Spawn(CSV.CSVModelConfig model)
    {
        model.sCenterBone = "part";
        LocalData.Instance.ModelConfigs[0] = model;
        LocalData.Instance.DefaultCharacters[1] = new() { iRoleType = 1 };
        LocalData.Instance.HairColor.Clear();
        LocalData.Instance.BodyColor.Clear();
        var walker = new SceneObject("walker").Add<Walker>();
        walker.Object.Add<BoxCollider>();
        walker.RegisterToSceneMgr();
        walker.InitProperty(new NetCharacterInfo(0, new() { roleId = 1, curHP = 1, playerName = "", roleEquips = new() }), false);
        ResourceManager.Instance.LoadInstance(new CharacterLoadReq(model.sModelPath, "", walker.Srl));
        files.World.Until(() => walker.BodyEquip is not null, "the body");
        files.World.Expect("找不到作为角色质心的骨骼");
        return walker;
    }
}
