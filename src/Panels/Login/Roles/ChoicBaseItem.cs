using Engine;

namespace Zell.UI;

/// <summary>A spot of colour to choose, with a mark on the chosen one.</summary>
public abstract class ChoicBaseItem<T>
{
    readonly SceneObject _select;
    readonly OnItemClicked mCallback;

    private protected ChoicBaseItem(SceneObject root, T data, float[] color, OnItemClicked callback)
    {
        Data = data;
        mCallback = callback;
        root.Find<Button>("").Clicked = OnClicked;
        _select = root.Find<Sprite>("sel").Object;
        _select.SetActive(false);
        if (color.Length >= 3)
            root.Find<Sprite>("").Color = Utils.Tools.ParseColor(color);
    }

    public delegate void OnItemClicked(T data);

    public T Data { get; }

    public void Select(bool isSelected) => _select.SetActive(isSelected);

    void OnClicked() => mCallback(Data);
}
