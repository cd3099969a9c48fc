namespace Zell.Character;

/// <summary>Is told when a movement is over.</summary>
public interface IAnimEvtCallback
{
    void OnPlayEnd(bool bCancel);

    void OnDeadPlayEnd(bool bCancel);
}
