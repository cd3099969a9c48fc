namespace CSV;

partial class CSVWeekSignIn
{
    /// <summary>Nothing for a role that the table doesn't know.</summary>
    public (int ItemId, int Count) RewardOf(int roleType) => roleType switch
    {
        1 => (iItemId1, iItemNum1),
        2 => (iItemId2, iItemNum2),
        3 => (iItemId3, iItemNum3),
        _ => default,
    };
}
