using Engine;
using Zell.Character;
using Zell.GameData;
using Zell.Scene;
using Zell.Utils;

namespace Zell.UI;

/// <summary>The hit points over a hero's head.</summary>
public sealed class HeroHpState : IReference
{
    /// <summary>Metres over the ground.</summary>
    public const float Height = 2.5f;

    /// <summary>Smaller than the bar of whom the player fights.</summary>
    const float Scale = 0.7f;

    /// <summary>Red is for foes.</summary>
    static readonly Color friendly = new(0.31f, 0.64f, 0.83f);

    SceneObject? myRoot;

    /// <summary>Shown while the player can dress his wounds.</summary>
    SceneObject? dressing;
    MonsterHpShadowCtrl? _MonsterHpCtrl;
    Camera? mUICam;
    HeroComponent? mHero;
    bool mbShow;
    (int Now, float Most) shown;

    public void Init(SceneObject uiRoot, Camera? uiCamera)
    {
        mUICam = uiCamera;
        if (myRoot.Exists())
            return;

        myRoot = UIUtiliy.Make(PathDef.MainCity.PlayerTargetState, uiRoot);
        myRoot.Transform.LocalScale = new(Scale);
        myRoot.Find("HpBar/Friend")!.SetActive(true);
        dressing = myRoot.Find("HpBar/Dressing");
        myRoot.Find<Label>("MonsterNameValue").Text = "";
        var value = myRoot.Find<Label>("HpBar/HpValue");
        value.Color = new Color(1, 0.97f, 0.9f, 1);
        value.Object.Transform.LocalScale = new(1 / Scale);
        _MonsterHpCtrl = new MonsterHpShadowCtrl(myRoot, true);
        _MonsterHpCtrl.ChangeHpColor(friendly.R, friendly.G, friendly.B, friendly.A);
    }

    public void ResetMonsterInfo(int unitSrl)
    {
        SetUnitSrl(unitSrl);
        if (mHero is null)
            return;

        shown = (mHero.Property.CurHP, mHero.Property.Attr.MaxHP);
        _MonsterHpCtrl?.InitHp(shown.Now, shown.Most);
    }

    public void SetUnitSrl(int unitSrl)
    {
        mHero = SceneUnitContainer.GetUnit<HeroComponent>(unitSrl);
        SetActive(mHero is { IsAlive: true });
    }

    /// <summary>A bar that is allowed shows itself in its next step.</summary>
    public void SetActive(bool allowed)
    {
        mbShow = allowed;
        myRoot.OrNull()?.SetActive(false);
    }

    public void OnUpdate()
    {
        if (!mbShow || myRoot.Missing())
            return;

        _MonsterHpCtrl?.DoUpdate();
        if (mHero?.Property is { } hero && shown != (hero.CurHP, hero.Attr.MaxHP))
        {
            shown = (hero.CurHP, hero.Attr.MaxHP);
            _MonsterHpCtrl?.UpdateHp(shown.Now, shown.Most);
        }

        dressing?.SetActive(HeroDressing.IsAskedFor(mHero?.Property));
        WorldAnchor.FollowBesidePlate(myRoot, mHero.OrNull(), Height, mUICam);
    }

    public void Clear()
    {
        mHero = null;
        SetActive(false);
    }
}
