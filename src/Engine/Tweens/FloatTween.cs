namespace Engine;

public abstract class FloatTween : ValueTween<float>
{
    protected override float Mix(float from, float to, float part) => from + (to - from) * part;
}
