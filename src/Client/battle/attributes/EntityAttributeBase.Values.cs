using System;
using System.Collections.Generic;
using System.Globalization;

// The kinds of numbers an attribute set is made of. Modifiers change the parts and take them back with the opposite
// sign; readers find the finished Value. Percents are in 1/10000. The single-precision steps are part of the balance.
public sealed partial class EntityAttributeBase
{
    /// <summary>The numbers of one set, in the order of its fields: each joins them as it is made.</summary>
    public sealed class Numbers : List<Number>
    {
        /// <summary>The place of the number that a key changes. It is the same in all sets of a kind, so only the first keeps it.</summary>
        internal Dictionary<string, int>? Keys;

        /// <summary>Begins with the values of another set.</summary>
        internal void Take(Numbers others)
        {
            for (int i = 0; i < Count; i++)
                if (!others[i].Stays) this[i].Take(others[i]);
        }
    }

    /// <summary>One attribute.</summary>
    public abstract class Number
    {
        protected Number() { }
        protected Number(Numbers all, ReadOnlySpan<string> keys)
        {
            if (all.Keys != null) foreach (string key in keys) all.Keys.Add(key, all.Count);
            all.Add(this);
        }

        /// <summary>No other set takes its value over.</summary>
        public bool Stays { get; init; }

        /// <summary>Applies one of its keys.</summary>
        internal abstract void Change(string key, long n);
        /// <summary>Begins with the value that another has.</summary>
        internal abstract void Take(Number other);
        internal abstract string Show(string key);
    }

    /// <summary>A whole number with a percent on top.</summary>
    public class ValueBase : Number
    {
        protected long mValueCount, mValuePercent;

        public ValueBase() { }
        public ValueBase(Numbers all, params ReadOnlySpan<string> keys) : base(all, keys) { }
        public ValueBase(long count, long percent = 0)
        {
            mValueCount = count;
            mValuePercent = percent;
            UpdateValue();
        }

        public long Start { init => InitValueCount(value); }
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
            Value = With(0);
            OnUpdateValue();
        }
        /// <summary>What so much more percent makes of the number.</summary>
        public long With(long percent) => (long)(mValueCount * (mValuePercent + percent + 10000) / 10000f);
        protected virtual void OnUpdateValue() { }

        internal override void Change(string key, long n)
        {
            if (key.EndsWith('%')) UpdateValuePercent(n);
            else UpdateValueCount(n);
        }
        internal override void Take(Number other) => InitValueCount(((ValueBase)other).Value);
        internal override string Show(string key) => EntityAttributeBase.Show(key.EndsWith('%') ? Value * 100 : Value);
    }

    /// <summary>A time: counted in milliseconds, read in seconds.</summary>
    public sealed class ValueTime : ValueBase
    {
        public ValueTime() { }
        public ValueTime(Numbers all, string key) : base(all, key) { }
        public ValueTime(long count, long percent = 0) : base(count, percent) { }

        public new float Value { get; set; }
        protected override void OnUpdateValue() => Value = base.Value / 1000f;
        internal override string Show(string key) => EntityAttributeBase.Show(Value);
    }

    /// <summary>A whole number with a percent on top, and a part that the percent leaves alone.</summary>
    public sealed class ValueBaseEx : ValueBase
    {
        long mValueCountAbs;

        public ValueBaseEx() { }
        public ValueBaseEx(Numbers all, params ReadOnlySpan<string> keys) : base(all, keys) { }
        public ValueBaseEx(long count, long percent = 0) : base(count, percent) { }

        public void UpdateValueCountAbs(long delta)
        {
            mValueCountAbs += delta;
            UpdateValue();
        }
        protected override void OnUpdateValue() => Value += mValueCountAbs;
        internal override void Change(string key, long n)
        {
            if (key.EndsWith("Abs", StringComparison.Ordinal)) UpdateValueCountAbs(n);
            else base.Change(key, n);
        }
    }

    /// <summary>A fraction: a plain percent, or a count in 1/10000 that the percent scales once it was given one.</summary>
    public sealed class ValueFloatBase : Number
    {
        long mValueCountInit, mValueCount, mValuePercent;

        public ValueFloatBase() { }
        public ValueFloatBase(Numbers all, string key) : base(all, [key]) { }
        public ValueFloatBase(long count, long percent = 0) => InitValue(count, percent);

        public long Start { init => InitValuePercent(value); }
        // its key adds percents, unless it is declared otherwise
        /// <summary>The key adds to the count.</summary>
        public bool Counted { get; init; }
        /// <summary>What the key adds in a fight scales what was taken along.</summary>
        public bool Scaled { get; init; }
        /// <summary>Of several sources only the strongest counts, and it stays.</summary>
        public bool Largest { get; init; }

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

        internal override void Change(string key, long n)
        {
            if (Counted) UpdateValueCount(n);
            else if (!Largest) UpdateValuePercent(n);
            else if (n > mValuePercent) InitValuePercent(n);
        }
        internal override void Take(Number other)
        {
            long value = ((ValueFloatBase)other).ValueLong;
            if (Counted || Scaled) InitValueCount(value);
            else InitValuePercent(value);
        }
        internal override string Show(string key) => Hundredths(Value);
    }

    /// <summary>A factor that modifiers multiply. Each step is rounded, so taking one back may miss by 1/10000.</summary>
    public sealed class ValueMult : Number
    {
        long mValue;

        public ValueMult(long value = 10000) => mValue = value;
        public ValueMult(Numbers all, string key) : base(all, [key]) => mValue = 10000;

        public float Value => mValue / 10000f;
        public long ValueLong => mValue;
        public void InitValue(long value) => mValue = value;
        public void UpdateValue(long delta) => mValue = delta >= 1
            ? (long)(mValue * (delta + 10000) / 10000f)
            : (long)(mValue / ((10000 - delta) / 10000f));

        internal override void Change(string key, long n) => UpdateValue(n);
        internal override void Take(Number other) => mValue = ((ValueMult)other).mValue;
        internal override string Show(string key) => Hundredths(Value);
    }

    /// <summary>Chances that stack without ever reaching one: two of 50 % make 75 %.</summary>
    public sealed class ValueReduce : Number
    {
        List<long> mList = new();

        public ValueReduce() { }
        public ValueReduce(Numbers all, string key) : base(all, [key]) { }
        public ValueReduce(long value) => UpdateValue(value);

        public float Value { get; set; }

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

        internal override void Change(string key, long n) => UpdateValue(n);
        internal override void Take(Number other) => InitValue(((ValueReduce)other).mList);
        internal override string Show(string key) => Hundredths(Value);
    }

    /// <summary>A number drawn anew from the battle's generator at every reading.</summary>
    public sealed class ValueRange : Number
    {
        int count, min, max;

        public ValueRange() { }
        public ValueRange(Numbers all, params ReadOnlySpan<string> keys) : base(all, keys) { }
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

        internal override void Change(string key, long n)
        {
            if (key.EndsWith("Min", StringComparison.Ordinal)) UpdateMin(n);
            else if (key.EndsWith("Max", StringComparison.Ordinal)) UpdateMax(n);
            else UpdateCount(n);
        }
        internal override void Take(Number other) => InitValue((ValueRange)other);
        internal override string Show(string key) => EntityAttributeBase.Show(Value);
    }

    static string Show(long value) => value.ToString(CultureInfo.InvariantCulture);
    static string Show(float value) => value.ToString("G7", CultureInfo.InvariantCulture);
    static string Hundredths(float value) => Show((long)(int)(value * 100f));
}
