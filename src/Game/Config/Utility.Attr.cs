/*
 * Gives static access to the attributes by passing each call on to the current table set, and
 * holds no state of its own.
 */
using CSV;

namespace Zell.Character;

partial class Utility
{
    /// <summary>The client's attributes by name and id, as its tables define them.</summary>
    public static class Attr
    {
        /// <summary>
        /// Looked up anew at each call, so an item given to AddItem goes to the set that is current
        /// at that moment.
        /// </summary>
        static AttributeNames Names => TableSet.Current.Attributes;

        public static void AddItem(CSVAttrDefine define) => Names.AddItem(define);

        public static AttrItem? Find(int id) => Names.Find(id);

        public static AttrItem? Find(string name) => Names.Find(name);

        public static string FindAttrName(int id) => Names.FindAttrName(id);

        public static string? GetDesc(string name) => Names.GetDesc(name);

        public static AttrPair? SingleParse(string text) => Names.SingleParse(text);

        public static List<AttrPair> Parse(string text) => Names.Parse(text);

        public static Dictionary<string, AttrPair> ParseDic(string text) => Names.ParseDic(text);
    }
}
