using System;
using System.Collections.Generic;

// The kinds of numbers an attribute set is made of. Modifiers change the parts and take them back with the opposite
// sign; readers find the finished Value. Percents are in 1/10000. The single-precision steps are part of the balance.
public sealed partial class EntityAttributeBase
{
    /// <summary>A whole number with a percent on top.</summary>
    public class ValueBase
    {
        protected long mValueCount, mValuePercent;

        public ValueBase() { }
        public ValueBase(long count, long percent = 0)
        {
            mValueCount = count;
            mValuePercent = percent;
            UpdateValue();
        }

        public long Value { get; set; }
        public long ValueLong => Value;
        public long ValueCount => mValueCount;
        public long ValuePercent => mValuePercent;
        public bool Enable => Value > 0;

        public void InitValueCount(long count)
        {
            mValueCount = count;
            mValuePercent = 0;
            UpdateValue();
        }
        public void UpdateValueCount(long delta)
        {
            mValueCount += delta;
            UpdateValue();
        }
        public void UpdateValuePercent(long delta)
        {
            mValuePercent += delta;
            UpdateValue();
        }
        public void UpdateValue()
        {
            Value = Scaled(mValueCount, mValuePercent);
            OnUpdateValue();
        }
        protected virtual void OnUpdateValue() { }
    }

    /// <summary>A time: counted in milliseconds, read in seconds.</summary>
    public sealed class ValueTime : ValueBase
    {
        public ValueTime() { }
        public ValueTime(long count, long percent = 0) : base(count, percent) { }

        public new float Value { get; set; }
        protected override void OnUpdateValue() => Value = base.Value / 1000f;
    }

    /// <summary>A whole number with a percent on top, and a part that the percent leaves alone.</summary>
    public sealed class ValueBaseEx : ValueBase
    {
        long mValueCountAbs;

        public ValueBaseEx() { }
        public ValueBaseEx(long count, long percent = 0) : base(count, percent) { }

        public void UpdateValueCountAbs(long delta)
        {
            mValueCountAbs += delta;
            UpdateValue();
        }
        protected override void OnUpdateValue() => Value += mValueCountAbs;
    }

    /// <summary>A fraction: a plain percent, or a count in 1/10000 that the percent scales once it was given one.</summary>
    public sealed class ValueFloatBase
    {
        long mValueCountInit, mValueCount, mValuePercent;

        public ValueFloatBase() { }
        public ValueFloatBase(long count, long percent = 0) => InitValue(count, percent);

        public float Value { get; set; }
        public long ValueLong => mValueCountInit != 0 || mValueCount != 0
            ? mValueCount * (mValuePercent + 10000) / 10000
            : mValuePercent;
        public long ValueCount => mValueCount;
        public long ValuePercent => mValuePercent;

        public void InitValueCount(long count) => InitValue(count, 0);
        public void InitValuePercent(long percent) => InitValue(0, percent);
        public void InitValue(long count, long percent)
        {
            mValueCountInit = mValueCount = count;
            mValuePercent = percent;
            UpdateValue();
        }
        public void UpdateValueCount(long delta)
        {
            mValueCount += delta;
            UpdateValue();
        }
        public void UpdateValuePercent(long delta)
        {
            mValuePercent += delta;
            UpdateValue();
        }
        public void UpdateValue() => Value = mValueCountInit == 0 && mValueCount == 0
            ? mValuePercent / 10000f
            : mValueCount * (mValuePercent + 10000) / 100000000f;
    }

    /// <summary>A factor that modifiers multiply. Each step is rounded, so taking one back may miss by 1/10000.</summary>
    public sealed class ValueMult(long value = 10000)
    {
        long mValue = value;

        public float Value => mValue / 10000f;
        public long ValueLong => mValue;
        public void InitValue(long value) => mValue = value;
        public void UpdateValue(long delta) => mValue = delta >= 1
            ? (long)(mValue * (delta + 10000) / 10000f)
            : (long)(mValue / ((10000 - delta) / 10000f));
    }

    /// <summary>Chances that stack without ever reaching one: two of 50 % make 75 %.</summary>
    public sealed class ValueReduce
    {
        List<long> mList = new();

        public ValueReduce() { }
        public ValueReduce(long value) => UpdateValue(value);

        public float Value { get; set; }
        internal List<long> Ratios => mList;

        /// <summary>Takes the list itself, not a copy: both values then share it.</summary>
        public void InitValue(List<long> list)
        {
            mList = list;
            UpdateValue();
        }
        public void UpdateValue(long delta)
        {
            if (delta > 0) mList.Add(delta);
            else mList.Remove(-delta);
            UpdateValue();
        }
        public void UpdateValue()
        {
            float left = 1;
            foreach (long ratio in mList) left *= ratio / -10000f + 1f;
            Value = mList.Count == 0 ? 0 : 1f - left;
        }
    }

    /// <summary>A number drawn anew from the battle's generator at every reading.</summary>
    public sealed class ValueRange
    {
        int count, min, max;

        public ValueRange() { }
        public ValueRange(int count, int min, int max)
        {
            this.count = count;
            this.min = min;
            this.max = Math.Max(min, max);
        }

        public int Count => count;
        public int Min => min;
        public int Max => max;
        public bool Enable => count > 0;
        public int Value => count < 1 ? 0 : GameLogic.Random(min, max + 1);

        public void InitValue(ValueRange other) => (count, min, max) = (other.count, other.min, other.max);
        public void UpdateCount(long delta) => count += (int)delta;
        public void UpdateMin(long delta) => min += (int)delta;
        public void UpdateMax(long delta) => max += (int)delta;
    }

    static long Scaled(long count, long percent) => (long)(count * (percent + 10000) / 10000f);
}
