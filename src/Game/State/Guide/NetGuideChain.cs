using CSV;

namespace Zell.GameData;

/// <summary>The steps of one group that are still to come. Only the first can run.</summary>
public sealed class NetGuideChain
{
    readonly LinkedList<NetGuideRuntime> mlOrderGuideQueue = [];

    public NetGuideRuntime? Header => mlOrderGuideQueue.First?.Value;

    /// <summary>Steps stand in the order of their ids; one that is there already comes again at the end.</summary>
    public void Append(CSVGameGuide data)
    {
        var step = data.iNeedDrawing < 1 && string.IsNullOrWhiteSpace(data.sNeedItem) ? new NetGuideRuntime() : new NetGuideItemTriggered();
        step.Init(data);
        var node = mlOrderGuideQueue.First;
        while (node is not null && node.Value.Data.iGameGuideID < data.iGameGuideID)
            node = node.Next;
        if (node is null || node.Value.Data.iGameGuideID == data.iGameGuideID)
            mlOrderGuideQueue.AddLast(step);
        else
            mlOrderGuideQueue.AddBefore(node, step);
    }

    public void PopHead()
    {
        if (Header is not null)
            mlOrderGuideQueue.RemoveFirst();
        OnCheckNeed();
    }

    public void OnCheckNeed()
    {
        Header?.OnTaskCompleted();
        Header?.OnDrawingStudied();
        Header?.OnInventoryUpdated();
    }

    public void OnInvetoryUpdated()
    {
        foreach (var step in mlOrderGuideQueue)
            step.OnInventoryUpdated();
    }

    public void OnDrawingStudied()
    {
        foreach (var step in mlOrderGuideQueue)
            step.OnDrawingStudied();
    }

    public void OnTaskCompleted()
    {
        foreach (var step in mlOrderGuideQueue)
            step.OnTaskCompleted();
    }
}
