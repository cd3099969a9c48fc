/*
 * Works through the queue of load requests as a coroutine, bounded by a time budget. A request
 * first gets its animations while it stays at the head of the queue; a later run then moves it to
 * curProgressRequestQueue and loads its object. Opened archives stay in loadedAssetBundle and
 * finished assets in mAssetVoDict, so later requests find them without waiting. Since a clean-up
 * can let two runs overlap, they keep out of each other's way through the request states,
 * mLoadingAssetBundle and the run number.
 */
using Engine;
using Zell.Utils;
using static Zell.AssetLoad.IModelLoadRequset;

namespace Zell.AssetLoad;

partial class AssetBundleLoader
{
    /// <param name="run">A clean-up lets a new run begin while an old one still waits for its file.</param>
    IEnumerator<IWaitable?> ProcessAssetBundleQueue(int run)
    {
        // Start goes on from the time already counted, so short runs can use up the budget
        // together: with 10 ms allowed, 6 and then 5 ms pass it. The Reset below stops the watch
        // and sets it to zero.
        if (requestQueue.Count > 0)
            mWatch.Start();
        LookAhead();
        try
        {
            // AnimWaiting at the head means that another run still waits for this request's
            // animations, so this one ends and does not overtake it.
            while (requestQueue.TryPeek(out var request) && request.LoadState != State.AnimWaiting)
            {
                if (request.LoadState == State.None && !string.IsNullOrEmpty(request.AnimationPath))
                {
                    // The inner steps are driven by hand, so that what they wait for is passed on
                    // to whoever runs this coroutine.
                    for (var steps = LoadAnimations(request); steps.MoveNext();)
                        yield return steps.Current;
                    // The request is still at the head, now past State.None, so the next run skips
                    // this branch and loads its object.
                    break;
                }

                request.LoadState = State.AnimLoaded;
                requestQueue.Dequeue();
                curProgressRequestQueue.Add(request);
                if (request is UIPreloadLoadRequset)
                {
                    Deliver(request, null);
                }
                else if (!string.IsNullOrEmpty(request.ObjectPath))
                {
                    for (var steps = LoadObject(request); steps.MoveNext();)
                        yield return steps.Current;
                    // Fail, Postpone and a clean-up during the wait take the request off the list,
                    // so any of them ends the run here. For a postponed request this also prevents
                    // a lone one from being dequeued again at once, over and over.
                    if (request.LoadState != State.ObjLoaded || !curProgressRequestQueue.Contains(request))
                        break;
                }

                curProgressRequestQueue.Remove(request);
                // Checked after a request is done, so a slow one still finishes and a run gets
                // through at least one.
                if (mWatch.ElapsedMilliseconds > Background.Budget(mfMaxLoadTimeSlot))
                {
                    mWatch.Reset();
                    break;
                }
            }
        }
        finally
        {
            // An old run that ends late must not clear the flag while a newer one is at work, or a
            // further run could start beside it.
            if (run == mnLastRun)
                mbCoroutinRunning = false;
        }
    }

    /// <summary>Loads the movements of a request that stays at the head of the queue.</summary>
    IEnumerator<IWaitable?> LoadAnimations(IModelLoadRequset request)
    {
        var path = request.AnimationPath;
        // The archive goes by the lower-case path without a slash at the end, "Anim/Hero/"
        // becoming "anim/hero", while the clips are pooled under the path as requested.
        var archivePath = path.ToLowerInvariant().TrimEnd('/');
        if (!mAnimationClipsPool.ContainsKey(path))
        {
            if (!loadedAssetBundle.ContainsKey(archivePath))
            {
                if (FindFile(archivePath) is not { } file)
                {
                    // Missing animations do not hold up the object: the state moves on and
                    // OnAnimLoaded is not called.
                    request.LoadState = State.AnimLoaded;
                    yield break;
                }

                if (!GetAllLoadedAssetBundle(archivePath))
                {
                    // Set before the wait, since this is what makes another run stop at the head
                    // of the queue.
                    request.LoadState = State.AnimWaiting;
                    var opening = AssetArchive.OpenAsync(file);
                    yield return opening;
                    loadedAssetBundle[archivePath] = opening.Result;
                }
            }

            // Reads by index, so when GetAllLoadedAssetBundle returns true the archive has to be
            // in loadedAssetBundle already.
            GrabAnimClips(path, loadedAssetBundle[archivePath]);
        }

        if (mAnimationClipsPool.TryGetValue(path, out var clips))
            request.OnAnimLoaded(clips);
        request.LoadState = State.AnimLoaded;
    }

    /// <summary>
    /// Loads the asset of a request and hands it over. A request that leaves the list of those in progress meanwhile ends the run.
    /// </summary>
    IEnumerator<IWaitable?> LoadObject(IModelLoadRequset request)
    {
        var key = RecordKey(request.ObjectPath);
        if (mAssetVoDict.TryGetValue(key, out var record))
        {
            Deliver(request, record);
            yield break;
        }

        var pool = (request as CustomLoadRequset)?.CustomObjectPool;
        if (pool?.GetValueOrDefault(key) is not { } asset)
        {
            var path = BundlePath.Of(key);
            if (!loadedAssetBundle.ContainsKey(path.Archive))
            {
                if (FindFile(path.Archive) is not { } file)
                {
                    Fail(request);
                    yield break;
                }

                if (mLoadingAssetBundle.Contains(path.Archive))
                {
                    Postpone(request);
                    yield break;
                }

                if (!GetAllLoadedAssetBundle(path.Archive))
                {
                    // Marks the archive before the wait, so that a request of another run is
                    // postponed and does not open it a second time.
                    mLoadingAssetBundle.Add(path.Archive);
                    // Removing the entry takes over an opening that LookAhead began, and
                    // ForgetAhead can then no longer close that archive.
                    var opening = openings.Remove(path.Archive, out var begun) ? begun : AssetArchive.OpenAsync(file);
                    if (!opening.IsDone)
                        yield return opening;
                    mLoadingAssetBundle.Remove(path.Archive);
                    // A null result is stored as well: later requests for this archive then log
                    // the warning below and fail without another try at opening it.
                    loadedAssetBundle[path.Archive] = opening.Result;
                }
            }
            else if (loadedAssetBundle[path.Archive] is null || path.Asset.Length == 0)
            {
                MyLog.LogWarning($"assetbundle 丢失 ： {key}");
            }

            asset = null;
            if (loadedAssetBundle[path.Archive] is { } archive && path.Asset.Length > 0)
            {
                // Uses the reading that LookAhead began for this key, if there is one; if it is
                // done by now, no wait is needed.
                var loading = readings.Remove(key, out var begun) ? begun : archive.LoadAsync<Asset>(path.Asset);
                if (!loading.IsDone)
                    yield return loading;
                if (!archive.IsOpen)
                {
                    // The archive was closed meanwhile: the next run opens it anew.
                    Postpone(request);
                    yield break;
                }

                asset = loading.Result;
                if (request is CharacterLoadReq)
                    GrabDetailMats(request.ObjectPath, archive);
            }
        }

        if (asset.Missing())
        {
            MyLog.LogError($"未加载成功 {request.ObjectPath}");
            // Fail takes the request off the list, so the run ends after this although the state
            // becomes ObjLoaded.
            Fail(request);
            request.LoadState = State.ObjLoaded;
            yield break;
        }

        if (pool is not null)
            pool[request.ObjectPath] = asset;
        mAssetVoDict[key] = record = new AssetVO(asset);
        Deliver(request, record);
    }

    /// <summary>
    /// Puts the request at the back of the queue. Its state stays AnimLoaded, so its animations are
    /// not loaded again.
    /// </summary>
    void Postpone(IModelLoadRequset request)
    {
        curProgressRequestQueue.Remove(request);
        requestQueue.Enqueue(request);
    }

    /// <summary>
    /// Takes the request off the list before the callback, and logs what the callback throws so
    /// that it cannot break off the run. The state is left to the caller.
    /// </summary>
    void Fail(IModelLoadRequset request)
    {
        curProgressRequestQueue.Remove(request);
        try
        {
            request.OnObjectMissing();
        }
        catch (Exception error)
        {
            MyLog.LogError(error);
        }
    }

    /// <summary>
    /// The state changes after the callback, even if that throws, so the callback still sees the
    /// former state. A null record is what a preload request gets.
    /// </summary>
    static void Deliver(IModelLoadRequset request, AssetVO? record)
    {
        try
        {
            request.OnObjectLoaded(record);
        }
        catch (Exception error)
        {
            MyLog.LogError(error);
        }

        request.LoadState = State.ObjLoaded;
    }

    /// <summary>
    /// Treats a null and an empty path alike as a missing archive, so callers need to test for null
    /// alone.
    /// </summary>
    static string? FindFile(string archivePath)
    {
        if (NetFileMgr.GetBundleFilePath(archivePath) is { Length: > 0 } file)
            return file;

        MyLog.LogWarning($"bundlePath 丢失 ： {archivePath}");
        return null;
    }
}
