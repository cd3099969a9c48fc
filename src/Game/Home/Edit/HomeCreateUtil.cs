namespace Zell.Scene;

/// <summary>The preview of a building that doesn't stand yet.</summary>
public sealed class HomeCreateUtil(HomeUnit unit) : HomeEditUtil(unit)
{
    public override void Deactive()
    {
        mEditUnit?.DestroySelf();
        mEditUnit = null;
    }
}
