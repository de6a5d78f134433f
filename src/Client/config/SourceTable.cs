namespace ClientLogic.Common.ConfigBase;

#nullable disable

/// <summary>A table file that is read when its table is first asked for.</summary>
public sealed class SourceTable
{
    public string m_TableName;
    public byte[] m_SourceData;
    object m_DataObject;
    bool m_IsConvert;

    public object GetDataObject()
    {
        if (m_IsConvert) return m_DataObject;
        m_IsConvert = true;
        m_DataObject = ConfigSerializer.Instance.DeserializeObject(m_SourceData);
        m_SourceData = null;
        return m_DataObject;
    }
}
