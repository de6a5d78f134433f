/// <summary>Shows a sheet of pictures one after the other: from the left, row below row.</summary>
public sealed class SimpleUVAnimation : Component
{
    const int Once = 1, Loop = 2;

    /// <summary>Columns and rows of the sheet.</summary>
    public int xNum = 1, yNum = 1;
    public int wrapMod = Loop;
    /// <summary>Each picture stays for the share that one column or row has of it.</summary>
    public float cycleTime = 1;

    Image sheet;
    int currentIndex;
    float timeCount;

    float oneFramTime => cycleTime / (xNum + yNum);

    protected override void OnEnable()
    {
        sheet = GetComponent<Image>()!;
        currentIndex = 0;
        Show();
    }

    protected override void Update()
    {
        if ((timeCount += Time.RealDelta) < oneFramTime) return;
        int last = xNum * yNum - 1;
        currentIndex = currentIndex < last ? currentIndex + 1 : wrapMod == Once ? last : 0;
        Show();
    }

    void Show()
    {
        timeCount = 0;
        float xWidth = 1f / xNum, yWidth = 1f / yNum;
        sheet.Part = new(xWidth * (currentIndex % xNum), 1 - yWidth * (currentIndex / xNum + 1), xWidth, yWidth);
    }
}
