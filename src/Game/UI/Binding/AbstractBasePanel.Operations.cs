/*
 * Wraps each step of a panel's life in an object that can wait in m_queue. RunOperations takes
 * them out in order and calls Start, which hands over to one private method of the panel; the
 * steps hold no state themselves.
 */
namespace Zell.UI;

partial class AbstractBasePanel
{
    /// <summary>A step that waits in a panel's queue.</summary>
    abstract class AbstractPanelOperate
    {
        public abstract void Start(AbstractBasePanel panel);
    }

    sealed class LoadOperate : AbstractPanelOperate
    {
        public override void Start(AbstractBasePanel panel) => panel.PreShow();
    }

    sealed class ShowOperate : AbstractPanelOperate
    {
        public override void Start(AbstractBasePanel panel) => panel.InnerShow();
    }

    sealed class CloseOperate : AbstractPanelOperate
    {
        public override void Start(AbstractBasePanel panel) => panel.InnerHide();
    }

    sealed class DestroyOperate : AbstractPanelOperate
    {
        public override void Start(AbstractBasePanel panel) => panel.InnerDestroy();
    }
}
