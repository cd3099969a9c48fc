/*
 * Turns template XML into TemplateNode trees and writes one tree back as XML. Read keeps the open
 * elements on a stack: Enter hangs each new node under the top one, and an end tag takes it off.
 * Malformed XML ends the reading with an error in the list, and the nodes read before it are still
 * returned.
 */
using System.Text;
using System.Xml;

namespace Engine;

/// <summary>Reads the elements of one template file.</summary>
static class TemplateFile
{
    static readonly XmlReaderSettings Settings = new()
    {
        DtdProcessing = DtdProcessing.Prohibit,
        XmlResolver = null,
        IgnoreComments = true,
        IgnoreWhitespace = true,
        IgnoreProcessingInstructions = true,
    };

    /// <summary>The elements below the file's outermost one, as far as the file can be read.</summary>
    public static List<TemplateNode> Read(string file, string text, List<TemplateError> errors)
    {
        var open = new Stack<TemplateNode>();
        open.Push(new TemplateNode(file, 0, "File"));
        var root = open.Peek();
        try
        {
            using var reader = XmlReader.Create(new StringReader(text), Settings);
            while (reader.Read())
            {
                if (reader.NodeType == XmlNodeType.Element)
                    Enter(reader, file, open);
                else if (reader.NodeType == XmlNodeType.EndElement)
                    open.Pop();
                else if (reader.NodeType == XmlNodeType.Text)
                    errors.Add(new TemplateError(file, ((IXmlLineInfo)reader).LineNumber, "Text stands between the elements"));
            }
        }
        catch (XmlException error)
        {
            errors.Add(new TemplateError(file, error.LineNumber, error.Message));
        }

        // The made-up "File" node holds the file's outermost element, whose name isn't checked;
        // only its children count.
        return root.Children.Count > 0 ? root.Children[0].Children : [];
    }

    /// <summary>The text of a file that holds one template.</summary>
    public static string Write(string path, TemplateNode template)
    {
        var text = new StringBuilder();
        using (var writer = XmlWriter.Create(text, new XmlWriterSettings { OmitXmlDeclaration = true }))
        {
            writer.WriteStartElement("templates");
            Write(writer, template, path);
            writer.WriteEndElement();
        }

        // Taken only after the writer is disposed, which flushes its buffer into the text.
        return text.ToString();
    }

    static void Write(XmlWriter writer, TemplateNode node, string? path)
    {
        writer.WriteStartElement(node.Element);
        if (path is not null)
            writer.WriteAttributeString("path", path);
        foreach (var value in node.Values)
        {
            // XML allows no second attribute of one name, and the given path is written already.
            if (value.Name != "path")
                writer.WriteAttributeString(value.Name, value.Text);
        }

        foreach (var child in node.Children)
            Write(writer, child, null);
        writer.WriteEndElement();
    }

    static void Enter(XmlReader reader, string file, Stack<TemplateNode> open)
    {
        var place = (IXmlLineInfo)reader;
        var node = new TemplateNode(file, place.LineNumber, reader.LocalName);
        open.Peek().Children.Add(node);
        // Must come before the attributes, because on an attribute the reader no longer tells
        // whether the element is empty. An empty element has no end tag to pop it, so it isn't
        // pushed.
        if (!reader.IsEmptyElement)
            open.Push(node);
        // The place is the reader itself, so each value gets the line of its own attribute.
        while (reader.MoveToNextAttribute())
            node.Values.Add(new TemplateValue(reader.LocalName, reader.Value, file, place.LineNumber));
    }
}
