/*
 * Shows a countdown that starts over for as long as the panel is visible. SetActive(true) begins a
 * round, and OnUpdate, which has to be called regularly, takes off the time passed and rewrites
 * the text.
 */
using Engine;
using Zell.GameData;
using Zell.Utils;

namespace Zell.UI;

/// <summary>Counts the seconds while the connection is mended.</summary>
public sealed class NetMapReconectingPanel
{
    const float Round = 15;

    readonly SceneObject myRoot;
    readonly Label mTxt;
    float mfTimeLeft = 10;

    public NetMapReconectingPanel(SceneObject root)
    {
        myRoot = root;
        mTxt = root.Find<Label>("txt_content");
        mTxt.Text = LocalData.Instance.GetString("txt_MapReconeCting_lab");
    }

    public void SetActive(bool bActive)
    {
        myRoot.SetActive(bActive);
        if (!bActive)
            return;

        mfTimeLeft = Round;
        ShowTime();
    }

    public void OnUpdate()
    {
        if (!myRoot.ActiveInHierarchy)
            return;

        // Only a new whole second rewrites the label: 14.02 to 13.99 does, 13.99 to 13.97 doesn't.
        var before = MathF.Floor(mfTimeLeft);
        mfTimeLeft -= Time.Delta;
        // Below zero the next round begins, so the count never shows a negative number.
        if (mfTimeLeft < 0)
            mfTimeLeft = Round;
        if (MathF.Floor(mfTimeLeft) != before)
            ShowTime();
    }

    void ShowTime() => mTxt.Text = TextFormat.Fill(LocalData.Instance.GetString("msg_box_udp_reconnecting"), (int)mfTimeLeft);
}
