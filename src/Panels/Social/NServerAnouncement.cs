using Engine;
using Zell.Messages;
using Zell.Utils;

namespace Zell.UI;

/// <summary>Runs the server's announcements across a strip, one after the other and each three times.</summary>
public sealed class NServerAnouncement : INUICtrlMsg
{
    const int Passes = 3;
    const int LongestText = 300;
    const float StripWidth = 440;

    /// <summary>Units of the screen a second.</summary>
    const float Speed = 100;

    readonly SceneObject myRoot;
    readonly Label mContent;
    readonly float mfDefaultStartX;
    readonly Queue<AnouncementItem> mqItems = [];

    public NServerAnouncement(SceneObject uiroot)
    {
        myRoot = UIUtiliy.Make(PathDef.CommonGroup.Anouncement, uiroot);
        mContent = myRoot.Find<Label>("Panel/Label");
        mfDefaultStartX = mContent.Transform.LocalPosition.X;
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

    sealed class AnouncementItem(string t)
    {
        public string Txt { get; } = t;

        /// <summary>The pass that is under way; 0 before the first.</summary>
        public int ShowedCount { get; set; }

        public float MoveLen { get; set; }

        public float Moved { get; set; }
    }
}
