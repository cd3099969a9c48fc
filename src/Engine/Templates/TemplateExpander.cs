namespace Engine;

/// <summary>Puts pieces, parameters and styles into what a template says, so that only elements and their own attributes remain.</summary>
sealed class TemplateExpander(TemplateLibrary library, List<TemplateError> errors)
{
    const int DeepestUse = 16;

    int depth;

    public TemplateNode Expand(TemplateNode node)
    {
        var plain = Fill(node, TemplateScope.Empty);
        ApplyStyles(plain);
        return plain;
    }

    TemplateNode Fill(TemplateNode node, TemplateScope scope)
    {
        var filled = new TemplateNode(node.File, node.Line, node.Element);
        foreach (var value in node.Values)
        {
            if (scope.Fill(value.Text, out var missing) is { } text)
                filled.Values.Add(value with { Text = text });
            else
                Report(value.File, value.Line, $"The parameter \"{missing}\" is not given");
        }

        foreach (var child in node.Children)
            filled.Children.Add(Fill(child, scope));
        return node.Element == "Use" ? Use(filled) : filled;
    }

    /// <summary>
    /// Takes a piece in the place of the element that uses it. What the piece doesn't take as a parameter is set on its outermost object.
    /// </summary>
    TemplateNode Use(TemplateNode use)
    {
        var path = use.Find("of");
        var source = path is null ? null : library.Source(path);
        if (source is null || depth == DeepestUse)
        {
            Report(use.File, use.Line, source is null ? $"There is no template \"{path}\"" : $"\"{path}\" contains itself");
            return new TemplateNode(use.File, use.Line, "Node");
        }

        depth++;
        var piece = Fill(source.Node, new TemplateScope(use.Values));
        depth--;
        piece.Values.RemoveAll(value => value.Name == "path");
        foreach (var value in use.Values)
        {
            if (value.Name != "of" && !source.Parameters.Contains(value.Name))
                piece.Set(value);
        }

        foreach (var child in use.Children)
            AddTo(piece, child);
        return piece;
    }

    /// <summary>Adds an object to a piece, or a component, whose attributes go to the one that the piece has already.</summary>
    static void AddTo(TemplateNode piece, TemplateNode child)
    {
        var known = child.IsComponent ? piece.Children.Find(other => other.Element == child.Element) : null;
        if (known is null)
            piece.Children.Add(child);
        foreach (var value in known is null ? [] : child.Values)
            known!.Set(value);
    }

    void ApplyStyles(TemplateNode node)
    {
        foreach (var child in node.Children)
            ApplyStyles(child);
        var place = node.Values.Find(value => value.Name == "style");
        if (place.Text is null)
            return;

        node.Values.Remove(place);
        AddStyle(node, place, 0);
    }

    /// <summary>Adds what a style says and the element can use, beside what the element says itself.</summary>
    void AddStyle(TemplateNode node, TemplateValue place, int below)
    {
        if (library.Style(place.Text) is not { } style || below == DeepestUse)
        {
            var text = below == DeepestUse ? $"The style \"{place.Text}\" rests on itself" : $"There is no style \"{place.Text}\"";
            Report(place.File, place.Line, text);
            return;
        }

        foreach (var value in style.Values)
        {
            if (value.Name is not ("n" or "base") && node.Find(value.Name) is null && library.Kinds.Takes(node.Element, value.Name))
                node.Values.Add(value);
        }

        var rest = style.Values.Find(value => value.Name == "base");
        if (rest.Text is not null)
            AddStyle(node, rest, below + 1);
    }

    void Report(string file, int line, string text) => errors.Add(new TemplateError(file, line, text));
}
