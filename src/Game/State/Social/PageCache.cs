namespace Zell.GameData;

/// <summary>One page of a list that the server sends in pages.</summary>
public class PageBase<T>(int id, List<T> lmembers)
{
    public int PageId { get; } = id;

    public List<T> Members { get; } = lmembers;
}

/// <summary>Holds two pages in a row of a longer list, and asks for the one before or after them.</summary>
public abstract class PageCache<T>
{
    protected PageCache(int curPage, int totalpage, List<T> lmembers)
    {
        TotalPage = totalpage;
        mPageCaches[0] = CreatePage(curPage, lmembers);
    }

    public int TotalPage { get; private set; }

    public int MemberCount => (mPageCaches[0]?.Members.Count ?? 0) + (mPageCaches[1]?.Members.Count ?? 0);

    /// <summary>The lower page, and the one after it.</summary>
    protected PageBase<T>?[] mPageCaches { get; } = new PageBase<T>?[2];

    /// <summary>Forgets all pages, before the list is asked for anew: the next page that comes is its beginning.</summary>
    public void Restart() => Array.Clear(mPageCaches);

    /// <summary>Takes a page that is held or lies beside those that are. Any other is dropped.</summary>
    public void OnNewPage(List<T> members, int curPage, int totalpage)
    {
        TotalPage = totalpage;
        var low = mPageCaches[0];
        var high = mPageCaches[1];
        (mPageCaches[0], mPageCaches[1]) = (curPage - low?.PageId) switch
        {
            null or 0 => (CreatePage(curPage, members), high),
            -1 => (CreatePage(curPage, members), low),
            1 => (low, CreatePage(curPage, members)),
            2 when high is not null => (high, CreatePage(curPage, members)),
            _ => (low, high),
        };
    }

    public List<T> GetMembers() => [.. mPageCaches[0]?.Members ?? [], .. mPageCaches[1]?.Members ?? []];

    /// <summary>Answers whether there was a page to ask for.</summary>
    public bool PrevPage()
    {
        if (mPageCaches[0] is not { PageId: > 1 } first)
            return false;

        RequestPage(first.PageId - 1);
        return true;
    }

    /// <summary>Answers whether there was a page to ask for.</summary>
    public bool NextPage()
    {
        if ((mPageCaches[1] ?? mPageCaches[0]) is not { } last || last.PageId >= TotalPage)
            return false;

        RequestPage(last.PageId + 1);
        return true;
    }

    protected virtual PageBase<T> CreatePage(int page, List<T> members) => new(page, members);

    protected abstract void RequestPage(int page);
}
