namespace Zell.Character;

partial class MainPlayerComponent
{
    // The rest is not built yet.
    public void OnCollectGroundItem()
    {
    }
}
