using System.Numerics;

namespace Engine;

public abstract class VectorTween : ValueTween<Vector3>
{
    protected override Vector3 Mix(Vector3 from, Vector3 to, float part) => Vector3.Lerp(from, to, part);
}
