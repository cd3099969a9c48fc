using System.Numerics;
using Engine;
using Zell.AssetLoad;

namespace Zell.UI;

partial class NSelectRolePanel
{
    /// <summary>Seconds that a slide takes.</summary>
    const float _MoveDuration = 0.3f;

    /// <summary>How much further the first entry goes, to make room for the figure.</summary>
    const float _FirstItemOffset = 200;

    const float StepTime = 0.05f;
    const float SmallestScale = 0.8f;

    /// <summary>Seconds after which the loading picture goes even without a figure.</summary>
    const double LongestWait = 8;

    bool _Sliding;
    float _fLastMoveFrameTime = float.MaxValue;
    float _fTimeMoved;
    float _fTotalOffset;

    /// <summary>Chooses an entry, unless another one is still on its way.</summary>
    bool StartSlide(int idx)
    {
        if (_Sliding)
            return false;

        _Sliding = true;
        _SelectedRoleIdx = idx;
        _fLastMoveFrameTime = (float)Time.Now;
        _fTimeMoved = 0;
        _fTotalOffset = idx < mlRolePofiles.Count ? FromMiddle(idx) : 0;
        return true;
    }

    void Slide()
    {
        var passed = (float)Time.Now - _fLastMoveFrameTime;
        if (!_Sliding || passed <= StepTime)
            return;

        var from = Part(_fTimeMoved);
        var to = Part(_fTimeMoved + passed);
        _RoleScrollView.MoveRelative(new Vector2(_fTotalOffset * (from - to), 0));
        _fTimeMoved += passed;
        _fLastMoveFrameTime = (float)Time.Now;
        _Sliding = _fTimeMoved < _MoveDuration;
        for (var i = 0; i < mlRolePofiles.Count; i++)
        {
            var away = _fTotalOffset == 0 ? (i == _SelectedRoleIdx ? 0 : 1) : MathF.Abs(FromMiddle(i) / _fTotalOffset);
            mlRolePofiles[i].myRoot.Transform.LocalScale = new Vector3(Math.Clamp(1 - away, SmallestScale, 1));
        }
    }

    /// <summary>How far an entry lies from where the chosen one comes to rest.</summary>
    float FromMiddle(int idx)
    {
        var extra = idx == 0 && _SelectedRoleIdx == 0 ? _FirstItemOffset : 0;
        return mlRolePofiles[idx].myRoot.Transform.LocalPosition.X - _RoleScrollView.Panel.ClipOffset.X + extra;
    }

    static float Part(float time) => Math.Clamp(time / _MoveDuration, 0, 1);

    /// <summary>Lets the loading picture go when the first figure is there, or when it is clear that none will come.</summary>
    void TellReady()
    {
        if (AssetPreloader.NeedInitMap == AssetPreloader.InitMapState.Wait
            && (_Camera3DUICtrl.CheckModelLoad() || Selected is null || Time.Real - openTime > LongestWait))
            AssetPreloader.NeedInitMap = AssetPreloader.InitMapState.Done;
    }
}
