using System;

/// <summary>A part of the screen in which a gesture may start.</summary>
public abstract class ScreenArea
{
    /// <summary>For a place in pixels.</summary>
    public virtual bool Contains(Vector2 pos) => false;
    protected static Vector2 Fraction(Vector2 pos) => pos / new Vector2(Screen.Width, Screen.Height);
}

namespace Common
{
    /// <summary>A circle in fractions of the screen: on a screen that is not square it is an ellipse.</summary>
    public sealed class ScreenCycleArea(Vector2 center, float radius) : ScreenArea
    {
        public override bool Contains(Vector2 pos) => Vector2.DistanceSquared(Fraction(pos), center) <= radius * radius;
    }

    /// <summary>A rectangle in fractions of the screen; its border counts.</summary>
    public sealed class ScreenRectArea(float left, float bottom, float width, float heigh) : ScreenArea
    {
        public override bool Contains(Vector2 pos)
        {
            var p = Fraction(pos);
            return left <= p.X && p.X <= left + width && bottom <= p.Y && p.Y <= bottom + heigh;
        }
    }

    /// <summary>One gesture at a time: its start, a report every frame, its end. The owner steps it once a frame.</summary>
    public sealed class TouchAndMouseInput
    {
        public enum InputState { None, Hold }

        ScreenArea? effectiveArea;
        float startHoldTime;
        Vector2 holdPos, lastTouchPos;
        int touchID;

        /// <summary>Lets a finger that is already down start a gesture.</summary>
        public bool enableContinueCheck;
        /// <summary>Leaves touches on the interface alone.</summary>
        public bool ignorUI = true;
        public Action<Vector2>? OnStart, OnEnd;
        /// <summary>Hears the place and the way since the last report.</summary>
        public Action<Vector2, Vector2>? OnHold;

        public InputState CurrentState { get; private set; }
        public TouchPhase CurrentTouchPhase { get; private set; }
        public float holdTime { get; private set; }
        public bool IsInTouch() => CurrentState == InputState.Hold;

        public void SetEffectiveArea(Vector2 center, float radius) => effectiveArea = new ScreenCycleArea(center, radius);
        public void SetEffectiveArea(float left, float bottom, float width, float heigh) => effectiveArea = new ScreenRectArea(left, bottom, width, heigh);

        public void UpdateInput() => UpdateInMobile();

        /// <summary>The mouse button in a finger's place. Its press only starts; what moves is told from the next frame on.</summary>
        public void UpdateInEditor()
        {
            var button = GetTouchByID(0);
            if (!IsInTouch())
            {
                if (ignorUI && Input.OverInterface) return;
                CurrentTouchPhase = TouchPhase.Canceled;
                if (button is not { Phase: not TouchPhase.Ended } press || !enableContinueCheck && press.Phase != TouchPhase.Began) return;
                if (effectiveArea?.Contains(press.Position) != false) SwithchToHold(press.Position);
                return;
            }
            holdTime = Time.Real - startHoldTime;
            holdPos = Input.Pointer;
            var way = holdPos - lastTouchPos;
            lastTouchPos = holdPos;
            CurrentTouchPhase = way == default ? TouchPhase.Stationary : TouchPhase.Moved;
            OnHold?.Invoke(holdPos, way);
            if (button is null or { Phase: TouchPhase.Ended }) ExitHold(holdPos);
        }

        public void UpdateInMobile()
        {
            if (!IsInTouch())
            {
                CurrentTouchPhase = TouchPhase.Canceled;
                foreach (var touch in Input.Touches)
                {
                    if (!enableContinueCheck && touch.Phase != TouchPhase.Began || effectiveArea?.Contains(touch.Position) == false) continue;
                    if (ignorUI && IsTouchOverUI(touch.Id)) continue;
                    touchID = touch.Id;
                    SwithchToHold(touch.Position);
                    break;
                }
            }
            if (!IsInTouch()) return;

            holdTime = Time.Real - startHoldTime;
            // a finger that is gone ends where it was last seen
            var held = GetTouchByID(touchID) ?? new Touch(touchID, TouchPhase.Ended, lastTouchPos);
            CurrentTouchPhase = held.Phase;
            holdPos = held.Position;
            OnHold?.Invoke(holdPos, holdPos - lastTouchPos);
            lastTouchPos = holdPos;
            if (held.Phase != TouchPhase.Ended) return;
            ExitHold(holdPos);
            touchID = 0;
        }

        public void SwithchToHold(Vector2 pos)
        {
            CurrentState = InputState.Hold;
            startHoldTime = Time.Real;
            holdTime = 0;
            lastTouchPos = pos;
            OnStart?.Invoke(pos);
        }

        public void ExitHold(Vector2 pos)
        {
            OnEnd?.Invoke(pos);
            Idle();
        }

        public static bool IsTouchOverUI(int touchID) => Input.OverInterface;

        public static Touch? GetTouchByID(int id)
        {
            foreach (var touch in Input.Touches)
                if (touch.Id == id) return touch;
            return null;
        }

        /// <summary>Ends at the pointer, and says so even when there was no gesture.</summary>
        public void InterruptTouch() => ExitHold(Input.Pointer);

        public void Reset()
        {
            if (IsInTouch()) OnEnd?.Invoke(holdPos);
            Idle();
            touchID = 0;
        }

        void Idle()
        {
            CurrentState = InputState.None;
            CurrentTouchPhase = TouchPhase.Canceled;
            startHoldTime = holdTime = 0;
        }
    }
}
