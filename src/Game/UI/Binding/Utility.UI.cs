using System.Numerics;
using Engine;
using Zell.AssetLoad;

namespace Zell.Character;

partial class Utility
{
    /// <summary>Shows, hides and hangs up scene objects, whether they are still there or not.</summary>
    public static partial class UI
    {
        public static void SetActive(Component? component, bool is_active) => SetActive(component.OrNull()?.Object, is_active);

        public static void SetActive(SceneObject? go, bool isactive)
        {
            if (go.Missing() || go.ActiveSelf == isactive)
                return;

            try
            {
                go.SetActive(isactive);
            }
            catch (Exception error)
            {
                Log.Error($"\"{go.Name}\" can't be switched", error);
            }
        }

        /// <summary>
        /// Hangs an object below another one at scale zero, so that nothing shows before its receiver gives it a size. To show it at
        /// once use <see cref="Utils.Tools.LinkToParent"/>.
        /// </summary>
        public static void LinkToParent(SceneObject? self, SceneObject? father)
        {
            if (self.Missing() || father.Missing())
                return;

            self.SetParent(father);
            self.Transform.Reset(0);
        }

        /// <summary>A new instance of an effect at a place of the world; it belongs to the caller.</summary>
        public static SceneObject? CreateEffect(string path, Vector3 pos)
        {
            if (ResourceManager.Instance.UIAsset?.GetUIPrefab(path) is not Template template)
                return null;

            var effect = template.Instantiate();
            effect.Transform.Position = pos;
            effect.Transform.Rotation = Quaternion.Identity;
            return effect;
        }
    }
}
