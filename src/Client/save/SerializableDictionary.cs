using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using System.Xml;
using System.Xml.Schema;
using System.Xml.Serialization;

/// <summary>A map kept as two lists, so that whatever stores fields can store it. It keeps its order.</summary>
public class SerializableDictionary<TKey, TValue> : IEnumerable<KeyValuePair<TKey, TValue>> where TKey : notnull
{
    public List<TKey> Keys { get; set; } = new();
    public List<TValue> Values { get; set; } = new();

    public SerializableDictionary() { }
    public SerializableDictionary(List<TKey> keys, List<TValue> values) => (Keys, Values) = (keys, values);
    public SerializableDictionary(Dictionary<TKey, TValue>? dictionary) => AddRange(dictionary);
    public SerializableDictionary(SerializableDictionary<TKey, TValue> other) : this([.. other.Keys], [.. other.Values]) { }

    public int Count => Keys.Count;

    /// <summary>An absent key has the default value, and is not added.</summary>
    public TValue? this[TKey key]
    {
        get => Keys.IndexOf(key) is >= 0 and var at && at < Values.Count ? Values[at] : default;
        set { if (Keys.IndexOf(key) is >= 0 and var at) Values[at] = value!; }
    }

    public void Add(TKey key, TValue value) => Insert(Count, key, value);

    public void Insert(int index, TKey key, TValue value)
    {
        if (ContainsKey(key)) throw new ArgumentException(key + " is contains!");
        Keys.Insert(index, key);
        Values.Insert(index, value);
    }

    /// <summary>Answers where it stood, or -1.</summary>
    public int Remove(TKey key)
    {
        int at = Keys.IndexOf(key);
        if (at < 0) return at;
        Keys.RemoveAt(at);
        Values.RemoveAt(at);
        return at;
    }

    public void Clear()
    {
        Keys.Clear();
        Values.Clear();
    }

    public bool ContainsKey(TKey key) => Keys.Contains(key);
    public bool ContainsValue(TValue value) => Values.Contains(value);

    /// <summary>Replaces everything.</summary>
    public void AddRange(Dictionary<TKey, TValue>? dictionary)
    {
        Clear();
        Keys.AddRange(dictionary?.Keys ?? Enumerable.Empty<TKey>());
        Values.AddRange(dictionary?.Values ?? Enumerable.Empty<TValue>());
    }

    public Dictionary<TKey, TValue> GetDictionary() => new(this);

    public IEnumerator<KeyValuePair<TKey, TValue>> GetEnumerator()
    {
        for (int i = 0; i < Count; i++) yield return new(Keys[i], Values[i]);
    }

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}

public sealed class SerializableDictionaryInt : SerializableDictionary<int, int>;
public sealed class SerializableDictionaryString : SerializableDictionary<string, string>;
public sealed class SerializableDictionaryIntString : SerializableDictionary<int, string>;
public sealed class SerializableDictionaryIntFloat : SerializableDictionary<int, float>;
public sealed class SerializableDictionaryStringInt : SerializableDictionary<string, int>;

/// <summary>A dictionary that XML can hold: an "item" with "key" and "value" for each entry.</summary>
public sealed class SerializableDictionaryEx<TKey, TValue> : Dictionary<TKey, TValue>, IXmlSerializable where TKey : notnull
{
    static readonly XmlSerializer keys = new(typeof(TKey)), values = new(typeof(TValue));

    public XmlSchema? GetSchema() => null;

    public void WriteXml(XmlWriter writer)
    {
        foreach (var (key, value) in this)
        {
            writer.WriteStartElement("item");
            Write("key", keys, key);
            Write("value", values, value);
            writer.WriteEndElement();
        }

        void Write(string name, XmlSerializer kind, object? what)
        {
            writer.WriteStartElement(name);
            kind.Serialize(writer, what);
            writer.WriteEndElement();
        }
    }

    public void ReadXml(XmlReader reader)
    {
        bool isEmpty = reader.IsEmptyElement;
        reader.Read();
        if (isEmpty) return;
        while (reader.MoveToContent() != XmlNodeType.EndElement)
        {
            reader.ReadStartElement("item");
            Add((TKey)Read("key", keys)!, (TValue)Read("value", values)!);
            reader.ReadEndElement();
        }
        reader.ReadEndElement();

        object? Read(string name, XmlSerializer kind)
        {
            reader.ReadStartElement(name);
            object? what = kind.Deserialize(reader);
            reader.ReadEndElement();
            return what;
        }
    }
}
