using Engine;

namespace Zell.Scene;

/// <summary>The copies of one mesh that no chunk needs just now.</summary>
/// <param name="mSeed">What is copied.</param>
/// <param name="holder">The object below which the copies stand.</param>
public sealed class CompactMapMeshPools(ZellCompactMeshSeed mSeed, SceneObject holder)
{
    readonly Queue<SceneObject> mqObjs = [];

    public SceneObject Pop() => mqObjs.TryDequeue(out var idle) ? idle : Copier.Instantiate(mSeed.go, holder);

    public void Push(SceneObject go)
    {
        go.SetActive(false);
        mqObjs.Enqueue(go);
    }
}
