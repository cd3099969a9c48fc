/*
 * Checks how the one ResourceManager loads, pools and clears resources, using the small archives
 * of ResourceWorld. A test hands in requests, lets Settle run frames until none is waiting, and
 * looks at what the fake unit received. Requests name their receiver by number: 1 reaches the
 * unit, 0 loads for the pool and 99 finds nobody. Recycle parks an object for the next request of
 * the same path, and CleanUp empties the pool together with the loaded archives.
 */
using System.Numerics;
using Engine;
using Game.Tests.Fakes;
using Zell.AssetLoad;
using Zell.GameData;

namespace Game.Tests.Resources;

public sealed class ResourceManagerTests : IDisposable
{
    readonly ResourceWorld game = new();

    static ResourceManager Resources => ResourceWorld.Resources;

    FakeUnit Unit => game.Unit;

    public void Dispose() => game.Dispose();

    [GameFact]
    public void A_model_comes_with_its_movements_and_is_used_again_after_it_was_parked()
    {
        // The ending .x doesn't count: the requests further down leave it out and still get the
        // same parked object.
        Resources.LoadInstance(new CharacterLoadReq("Char/Hero/Hero01.x", "Anim/Hero/", 1));
        Assert.Empty(Unit.Models);
        game.Settle();
        var first = Assert.Single(Unit.Models)!;
        Assert.Equal(("Hero01(Clone)", "walk"), (first.Name, Unit.Clips![0].Name));
        Assert.NotNull(Resources.GetDetailMat("Char/Hero/Materials/skin_light"));

        Resources.Recycle(first);
        // Recycling twice must park the object only once. Otherwise both requests below would be
        // given the same model.
        Resources.Recycle(first);
        // A parked object hangs under the container, is scaled to zero and is inactive.
        Assert.Equal((Resources.ResSceneContainer, Vector3.Zero, false),
            (first.Parent, first.Transform.LocalScale, first.ActiveInHierarchy));
        Resources.LoadInstance(new CharacterLoadReq("Char/Hero/Hero01", "", 1));
        // The pool holds one model, so the first request gets it back and the second gets a new
        // one. Both are served without Settle because the archive is already loaded.
        Resources.LoadInstance(new CharacterLoadReq("Char/Hero/Hero01", "", 1));
        Assert.Equal(3, Unit.Models.Count);
        Assert.Same(first, Unit.Models[1]);
        Assert.NotSame(first, Unit.Models[2]);
        Assert.Equal("walk", Unit.Clips![0].Name);
    }

    [GameFact]
    public void What_is_loaded_ahead_waits_in_the_pool_and_goes_with_the_scene()
    {
        Resources.LoadInstance(new EffectLoadReq("Char/Hero/E_Flame", 0));
        game.Settle();
        // No Settle is needed here: the effect loaded ahead comes straight from the pool.
        Resources.LoadInstance(new EffectLoadReq("Char/Hero/E_Flame", 1));
        var flame = Assert.Single(Unit.Effects)!;
        Assert.Equal("EffectCollect", flame.Parent!.Name);
        Resources.Recycle(flame);
        // An object that the manager didn't make has no pool to go to, so it is destroyed.
        var foreign = new SceneObject("foreign");
        Resources.Recycle(foreign);
        Assert.True(foreign.IsDestroyed);

        Resources.CleanUp();
        Assert.True(flame.IsDestroyed);
        Assert.Null(Resources.GetAssetBundle("char/hero"));
        // After the clean-up the archive has to be loaded again, hence the Settle.
        Resources.LoadInstance(new EffectLoadReq("Char/Hero/E_Flame", 1));
        game.Settle();
        Assert.True(Unit.Effects[1].Exists());
    }

    [GameFact]
    public void After_a_patch_newer_models_come_and_the_old_ones_go_on_showing()
    {
        Resources.LoadInstance(new SceneItemLoadReq("Char/Hero/Hero01", 1));
        game.Settle();
        game.Patch();
        Resources.LoadInstance(new SceneItemLoadReq("Char/Hero/Hero01", 1));
        game.Settle();
        Assert.True(Unit.Models[0].Exists());
        // The model made before the patch keeps its old shape without children, while the new one
        // has the added part.
        Assert.Equal((0, "hat"), (Unit.Models[0]!.ChildCount, Unit.Models[1]![0].Name));
        // Both go back, but only the newer may be handed out again; the old one no longer fits the
        // archive.
        Resources.Recycle(Unit.Models[0]);
        Resources.Recycle(Unit.Models[1]);
        Resources.LoadInstance(new SceneItemLoadReq("Char/Hero/Hero01", 1));
        Assert.Same(Unit.Models[1], Unit.Models[2]);
    }

    [GameFact]
    public void Whatever_is_missing_is_told_and_stops_nobody()
    {
        // These fail at different points: no such archive, no such entry in the archive, no
        // movements, nobody to receive the model, and a receiver that throws.
        Resources.LoadInstance(new SceneItemLoadReq("No/Where", 1));
        Resources.LoadInstance(new SceneItemLoadReq("Char/Hero/Nobody", 1));
        Resources.LoadInstance(new CharacterLoadReq("Char/Hero/Hero01", "Anim/None", 1));
        Resources.LoadInstance(new SceneItemLoadReq("Char/Hero/Heroine", 99));
        Resources.LoadInstance(new WeaponLoadReq("Char/Hero/Heroine", "", 1));
        Resources.LoadInstance(new AssetLoadReq("Char/Hero/Heroine", _ => throw new InvalidOperationException("on purpose")));
        Asset? last = null;
        // Comes after the request whose callback throws, to show that the failure doesn't hold up
        // those behind it.
        Resources.LoadInstance(new AssetLoadReq("Char/Hero/Heroine", asset => last = asset));
        game.Settle();
        // The only model is Hero01: missing movements are logged, but the model is delivered all
        // the same.
        Assert.Single(Unit.Models);
        Assert.Equal("Heroine", last!.Name);
        foreach (var text in (string[])
            [
                "bundlePath 丢失 ： no", "未加载成功 Char/Hero/Nobody", "bundlePath 丢失 ： anim/none",
                "Char/Hero/HeroineSceneItemLoadReq资源的请求者不存在", "Char/Hero/HeroineWeaponLoadReq资源的请求者不存在", "on purpose",
            ])
            game.World.Expect(text);
    }

    [GameFact]
    public void A_clean_up_in_the_middle_of_a_load_leaves_a_loader_that_works()
    {
        // Lets background work go on beside the frames, so that a clean-up can fall into the
        // middle of a load.
        game.World.World.Get<Background>().RunsInFrame = false;
        // Cleans up after 0 to 5 frames, so that loads are cut off at different stages.
        for (var frames = 0; frames < 6; frames++)
        {
            Resources.LoadInstance(new SceneItemLoadReq("Char/Hero/Hero01", 1));
            game.World.Frames(frames);
            Resources.CleanUp();
        }

        game.World.Await(() => Resources is { CurReqCount: 0, CurProgressReqCount: 0 }, "the loads");
        // Some of the interrupted loads may have delivered a model and others not, so only a rise
        // above this count is meaningful.
        var before = Unit.Models.Count;
        Resources.LoadInstance(new SceneItemLoadReq("Char/Hero/Heroine", 1));
        game.World.Await(() => Unit.Models.Count > before, "the model");
    }

    [GameFact]
    public void Sounds_are_dropped_while_they_are_off_but_music_is_not()
    {
        NetData.Instance.Options = new NetOptions(null);
        Resources.LoadInstance(new SoundClipLoadReq("Sound/ui_new", 1));
        Resources.LoadInstance(new UISoundClipLoadReq("Sound/ui_new", null, int.MaxValue));
        // With sounds off, the requests are dropped before they enter the queue.
        Assert.Equal(0, Resources.CurReqCount);
        var music = new Music();
        Resources.LoadInstance(new BGMClipLoadReq("Sound/ui_new", music));
        game.Settle();
        // The entry "ui_new" holds a text and no sound, so the receiver gets null; the path shows
        // that it was called at all.
        Assert.Equal(("Sound/ui_new", null), music.Got);
    }

    [GameFact]
    public void The_interface_gets_templates_and_pictures_at_once()
    {
        var ui = Resources.UIAsset!;
        var box = (Template)ui.GetUIPrefab("UI/Common/MsgBoxYes")!;
        Assert.Equal("MsgBoxYes(Clone)", box.Instantiate().Name);
        Assert.NotNull(ui.GetUIPrefab("UI/Common/MsgBoxYesNo"));
        Assert.Same(box, ui.GetUIPrefab("UI/Common/MsgBoxYes"));
        var icon = ui.GetSprite("Icon/Item/1001")!;
        Assert.Equal((1, 2), (icon.Width, icon.Height));
        Assert.Null(ui.GetSprite(""));
        Assert.Null(ui.GetUIPrefab("UI/Common/Nothing"));
        game.World.Expect("UIPrefab UI/Common/Nothing 不存在!");

        // Templates already handed out must survive the clean-up, and asking for them again must
        // still work.
        Resources.CleanUp();
        Assert.Equal("MsgBoxYes(Clone)", box.Instantiate().Name);
        Assert.True(ui.GetUIPrefab("UI/Common/MsgBoxYes").Exists());
    }

    sealed class Music : BGMClipLoadReq.IBGMSoundLoadCB
    {
        public (string, SoundClip?) Got { get; private set; }

        public void OnLoaded(string path, SoundClip? asset) => Got = (path, asset);
    }
}
