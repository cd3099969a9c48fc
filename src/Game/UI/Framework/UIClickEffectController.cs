using System.Numerics;
using Engine;
using Zell.Utils;

namespace Zell.UI;

/// <summary>Shows where the screen was touched. The effects outlive scenes and are used again.</summary>
public sealed class UIClickEffectController : Singleton<UIClickEffectController>
{
    const int MostEffects = 20;

    readonly Queue<ClickEffect> q_effect = new();
    readonly Queue<ClickEffect> q_effecting = new();
    Template? template;

    /// <param name="screenPosition">Pixels from the lower left corner.</param>
    public void CreateEffect(Vector3 screenPosition)
    {
        if (q_effect.Count == 0 && q_effecting.Count > MostEffects)
            return;
        if (UIManager.Instance.UICamera.OrNull() is not { } camera)
            return;
        if ((q_effect.TryDequeue(out var used) ? used : Make()) is not { } effect)
            return;

        var place = camera.FromScreen(screenPosition);
        effect.Transform.Position = new Vector3(place.X, place.Y, 0);
        effect.Begin();
        q_effecting.Enqueue(effect);
    }

    /// <summary>Puts aside what has been seen.</summary>
    public void OnUpdate()
    {
        while (q_effecting.TryPeek(out var oldest) && oldest.IsDead)
        {
            oldest.Object.SetActive(false);
            q_effect.Enqueue(q_effecting.Dequeue());
        }
    }

    ClickEffect? Make()
    {
        template ??= World.Current.Get<TemplateMarkup>().Find(PathDef.UIEffectGroup.E_UI_tap_01);
        if (template is null)
            return null;

        var item = template.Instantiate();
        item.KeepAcrossScenes();
        return item.Add<ClickEffect>();
    }
}
