using Engine;
using Zell.Messages;
using Zell.Utils;

namespace Zell.UI;

/// <summary>
/// Runs the server's announcements across a strip, one after the other and each three times. While something more urgent speaks, they wait.
/// </summary>
public sealed class NServerAnouncement : INUICtrlMsg
{
    const int Passes = 3;
    const int LongestText = 300;
    const float StripWidth = 440;

    /// <summary>Units of the screen a second.</summary>
    const float Speed = 100;

    const float FadeTime = 0.25f;

    readonly SceneObject myRoot;
    readonly Panel strip;
    readonly Label mContent;
    readonly float mfDefaultStartX;
    readonly Queue<AnouncementItem> mqItems = [];

    public NServerAnouncement(SceneObject uiroot)
    {
        myRoot = UIUtiliy.Make(PathDef.CommonGroup.Anouncement, uiroot);
        strip = myRoot.GetOrAdd<Panel>();
        mContent = myRoot.Find<Label>("Panel/Label");
        mfDefaultStartX = mContent.Transform.LocalPosition.X;
        strip.Alpha = 0;
        myRoot.SetActive(false);
    }

    public void ProcessMsg(UIMsg msg)
    {
        if (msg.Code != UIMsg.MsgCode.ShowServerAnouncement)
            return;

        mqItems.Enqueue(new AnouncementItem(TextFormat.Cut((string)msg.Data!, LongestText)));
        myRoot.SetActive(true);
    }

    public void OnUpdate()
    {
        if (!mqItems.TryPeek(out var item))
            return;

        var isHeard = Voices.Current.IsFree(Voice.Announcement);
        FadeTo(isHeard && item.IsInStrip ? 1 : 0);
        if (isHeard)
            Run(item);
    }

    void Run(AnouncementItem item)
    {
        if (item.ShowedCount == 0)
        {
            mContent.Plain = item.Txt;
            item.MoveLen = mContent.PrintedSize.X + StripWidth;
            item.ShowedCount = 1;
        }
        else if (item.Moved < item.MoveLen)
        {
            item.Moved += Speed * Time.Delta;
        }
        else if (item.ShowedCount < Passes)
        {
            item.Moved = 0;
            item.ShowedCount = item.ShowedCount + 1;
        }
        else
        {
            mqItems.Dequeue();
            myRoot.SetActive(mqItems.Count > 0);
        }

        mContent.Transform.LocalPosition = new(mfDefaultStartX - item.Moved, 0, 0);
    }

    void FadeTo(float alpha)
    {
        var step = Time.Delta / FadeTime;
        strip.Alpha = Math.Clamp(alpha, strip.Alpha - step, strip.Alpha + step);
    }

    sealed class AnouncementItem(string t)
    {
        /// <summary>The strip comes when so much of the text has run into it, and goes when no more is left.</summary>
        const float Seen = 30;

        public string Txt { get; } = t;

        /// <summary>The pass that is under way; 0 before the first.</summary>
        public int ShowedCount { get; set; }

        public float MoveLen { get; set; }

        public float Moved { get; set; }

        public bool IsInStrip => Moved > Seen && Moved < MoveLen - Seen;
    }
}
