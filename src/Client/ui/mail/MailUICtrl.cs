/*
 * Lists the player's letters in reusable rows and opens the one that is pressed. UpdateList copies
 * the letters from LocalSave, sorts them and refreshes the rows, which fetch their letter through
 * UpdateChildCallBack; MailUI_MailUpdate runs it again. A press hands both the letter and its row
 * to the mail window, so that the row can be redrawn from there through UpdateMail.
 */
using System;
using System.Collections.Generic;
using ClientLogic.Data;
using Jix.Util;

/// <summary>The letters that the player has got, the newest first.</summary>
[Window(Layer.eFrontEvent, Pop = true, Purse = Purse.Hidden)]
[Hears(MailUI_MailUpdate)]
public sealed class MailUICtrl : MediatorCtrlBase
{
    public Text Text_Empty;
    public ButtonCtrl Button_Close;
    public MailInfinity mInfinity;

    readonly List<DMailInfo> mailList = new();

    protected override void OnInit()
    {
        Button_Close.onClick = Leave;
        mInfinity.updatecallback = UpdateChildCallBack;
        mInfinity.Init(0);
    }

    protected override void OnOpen()
    {
        UpdateList();
        mInfinity.ScrollToItem(0);
    }

    void UpdateList()
    {
        // The list is filled and sorted before the rows are refreshed, because UpdateChildCallBack
        // looks letters up in it by row index.
        mailList.Clear();
        mailList.AddRange(LocalSave.Instance.GetMailList().Values);
        mailList.Sort((a, b) => b.MailID.CompareTo(a.MailID));
        Text_Empty.GameObject.Active = mailList.Count == 0;
        mInfinity.SetItemCount(mailList.Count);
        mInfinity.Refresh();
    }

    void UpdateChildCallBack(int index, MailOneCtrl one)
    {
        one.Init(index, mailList[index]);
        one.OnClickButton = OnClickOpen;
    }

    void OnClickOpen(int index, MailOneCtrl one)
    {
        WindowUI.ShowWindow(WindowID.WindowID_MailInfo, new MailInfoProxy(new() { data = mailList[index], ctrl = one }));
    }

    public override void OnHandleNotification(Notification notification)
    {
        if (notification.Name == MailUI_MailUpdate) UpdateList();
    }

    protected override void OnLanguageChange() => mInfinity.Refresh();
}

public sealed class MailInfinity : InfinityBase<MailOneCtrl>;

/// <summary>One letter of the list.</summary>
public sealed class MailOneCtrl : Component
{
    const int Preview = 40;

    public Text Text_Name, Text_Time, Text_Info;
    /// <summary>How it looks before and after it was read.</summary>
    public GameObject NoReadObj, closeImage, ReadObj, openImage;
    public RedNodeCtrl m_RedCtrl;
    public ButtonCtrl Button_Open;

    public Action<int, MailOneCtrl>? OnClickButton { get; set; }
    DMailInfo mData;
    int mIndex;

    /// <summary>
    /// Index and handler are read at the time of the press, so a row that was given another letter
    /// by Init reports the new one.
    /// </summary>
    protected override void Awake() => Button_Open.onClick = () => OnClickButton?.Invoke(mIndex, this);

    public void Init(int index, DMailInfo data)
    {
        (mIndex, mData) = (index, data);
        Text_Name.Value = Written(data.GetTitle());
        Text_Time.Value = Utils.GetTimeGo(data.SendTime);
        string first = Written(data.GetMailMsg()).Split('\n')[0];
        // A line that begins with a Chinese letter is cut at 20, others at 40. The test for ""
        // comes first because an empty line has no letter 0 to look at.
        Text_Info.Value = Utils.CutString(first, first != "" && StringToolkit.IsChineseLetter(first, 0) ? Preview / 2 : Preview);
        UpdateMail();
    }

    /// <summary>
    /// Two states are mixed here: the read flag picks the envelope and the kind of mark, Waits
    /// picks the mark's count and the background. A read letter that still waits shows an open
    /// envelope, a warning mark of 1 and NoReadObj.
    /// </summary>
    public void UpdateMail()
    {
        bool read = mData.MailFlag[(int)MAIL_FLAG_TYPE.MFT_READ];
        // a star: read, but its gift is still inside
        m_RedCtrl.SetType(read ? RedNodeType.eWarning : RedNodeType.eRedNew);
        m_RedCtrl.Value = mData.Waits ? 1 : 0;
        (NoReadObj.Active, ReadObj.Active) = (mData.Waits, !mData.Waits);
        (closeImage.Active, openImage.Active) = (!read, read);
    }

    /// <summary>The server's own letters name a text, so that everybody reads them in their language.</summary>
    public static string Written(string text) => LanguageManager.Instance.GetLanguageText(text);
}
