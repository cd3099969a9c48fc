using Engine;
using Zell.Utils;

namespace Wyx.Services;

/// <summary>The one main component of a scene. A second one of the same class is taken away again.</summary>
public abstract class WyxSingletonComponent<T> : Component where T : WyxSingletonComponent<T>
{
    [ThreadStatic] static int _instanceMark;

    [NotCopied] bool isAccepted;

    /// <summary>Runs when the component is destroyed. An override calls this one first.</summary>
    protected virtual void OnObjDestroy() => _instanceMark = 0;

    protected virtual void OnAwake()
    {
    }

    protected virtual void OnUpdate()
    {
    }

    protected sealed override void OnCreated()
    {
        if (_instanceMark >= 1)
        {
            MyLog.LogWarning($"Removing superfluous {typeof(T).Name} from scene.");
            Destroy();
            return;
        }

        _instanceMark = 1;
        isAccepted = true;
        OnAwake();
    }

    protected override void OnFrame()
    {
        if (isAccepted)
            OnUpdate();
    }

    protected sealed override void OnDestroyed()
    {
        if (isAccepted)
            OnObjDestroy();
    }
}
