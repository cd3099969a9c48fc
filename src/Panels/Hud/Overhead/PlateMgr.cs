using Engine;
using Zell.Messages;

namespace Zell.UI;

/// <summary>A label that floats over a unit as long as the unit is there, and then waits for another.</summary>
public abstract class Plate
{
    protected Plate(string path, SceneObject uiRoot, Camera? uiCamera)
    {
        mUICam = uiCamera;
        myRoot = UIUtiliy.Make(path, uiRoot);
        myRoot.SetActive(false);
    }

    /// <summary>The plate has no unit.</summary>
    public bool IsObselete { get; private set; } = true;

    protected SceneObject myRoot { get; }

    protected Camera? mUICam { get; }

    protected int mnUnitSrl { get; private set; }

    public void Reset(int srl)
    {
        mnUnitSrl = srl;
        IsObselete = !Fill();

        // It is shown once it has a place.
        myRoot.SetActive(false);
    }

    public void OnUpdate()
    {
        if (Camera.Main is not null && mUICam.Exists())
            IsObselete = !Follow();
    }

    /// <summary>Writes what the unit is called; false when it is none for this plate.</summary>
    protected abstract bool Fill();

    /// <summary>Puts the plate over its unit or hides it; false when the unit is gone.</summary>
    protected abstract bool Follow();
}

/// <summary>Gives a plate to each unit that a message announces, and takes it back when the unit is gone.</summary>
public abstract class PlateMgr(UIMsg.MsgCode announcement, Func<Plate> make) : INUICtrlMsg
{
    readonly List<Plate> mlActives = [];
    readonly Queue<Plate> mqPools = [];

    public virtual void ProcessMsg(UIMsg msg)
    {
        if (msg.Code != announcement || msg.Data is not int srl)
            return;

        var plate = mqPools.TryDequeue(out var spare) ? spare : make();
        plate.Reset(srl);
        if (plate.IsObselete)
            mqPools.Enqueue(plate);
        else
            mlActives.Add(plate);
    }

    public void OnUpdate()
    {
        for (var i = 0; i < mlActives.Count; i++)
        {
            mlActives[i].OnUpdate();
            if (!mlActives[i].IsObselete)
                continue;

            mqPools.Enqueue(mlActives[i]);
            mlActives.RemoveAt(i--);
        }
    }
}
