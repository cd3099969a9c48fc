namespace Zell.Character;

/// <summary>A further moving part that follows the movements of a character.</summary>
public interface ISubAnimCtrl
{
    void Pause();

    void Resume();

    void PlayMotion(AnimPlayParameter? from, AnimPlayParameter to, bool bBlending);

    void ForceUpdate(float deltaTime);
}
