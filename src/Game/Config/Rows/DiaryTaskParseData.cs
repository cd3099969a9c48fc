using CSV;

namespace Zell.GameData;

/// <summary>A task of the diary with its description in pieces, each of which an icon may follow.</summary>
public sealed class DiaryTaskParseData
{
    public DiaryTaskParseData(CSVDiaryTask row)
    {
        mCSVDiaryTask = row;
        TranslateTaskDesc();
        mDescParameterList = row.sDescParameter.Split(';');
    }

    public CSVDiaryTask mCSVDiaryTask { get; }

    public string[] mTaskDescList { get; private set; } = [];

    /// <summary>For each piece the path of the icon after it, or an empty text.</summary>
    public string[] mDescParameterList { get; }

    public void TranslateTaskDesc() => mTaskDescList = mCSVDiaryTask.sTaskDesc.Split(';');
}
