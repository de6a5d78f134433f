using System;
using Jix.Util;

// The kinds of steps that a plan is made of; scripts write them with the words of the vocabulary.
public abstract partial class AIBase
{
    /// <summary>A step inside another one. What a stun has ended does not start again.</summary>
    struct Child(ActionBase step)
    {
        bool started;

        /// <summary>True when it has ended.</summary>
        public bool Run()
        {
            if (!started || !step.IsEnd) { step.Init(); step.Update(); }
            return !(started = !step.IsEnd);
        }

        public readonly void ForceEnd() => step.ForceEnd();
    }

    sealed class ActionSequence(ActionBase[] list) : ActionBase
    {
        int index;
        Child child;

        protected override void OnInit() => Begin(0);
        void Begin(int i) { if ((index = i) < list.Length) child = new(list[i]); }

        protected override void OnUpdate(float delta)
        {
            if (index == list.Length) End();
            else if (child.Run()) Begin(index + 1);
        }

        protected override void OnForceEnd() { if (index < list.Length) child.ForceEnd(); }
    }

    /// <summary>Chooses one step when it starts, and runs that.</summary>
    sealed class ActionChoose(Func<ActionBase?> choose) : ActionBase
    {
        Child child;
        protected override void OnInit() { if (choose() is { } step) child = new(step); else End(); }
        protected override void OnUpdate(float delta) { if (child.Run()) End(); }
        protected override void OnForceEnd() => child.ForceEnd();
    }

    /// <summary>Changes something for as long as a step runs, however that ends.</summary>
    sealed class ActionWhile(Action change, Action undo, ActionBase step) : ActionBase
    {
        Child child;
        protected override void OnInit()
        {
            change();
            child = new(step);
        }
        protected override void OnUpdate(float delta) { if (child.Run()) End(); }
        protected override void OnForceEnd() => child.ForceEnd();
        protected override void OnEnd() => undo();
    }

    /// <summary>Something happens again and again beside a step.</summary>
    sealed class ActionMeanwhile(ActionBase step, float every, Action act) : ActionBase
    {
        Child child;
        float next;
        protected override void OnInit()
        {
            child = new(step);
            next = Updater.AliveTime;
        }
        protected override void OnUpdate(float delta)
        {
            if (Updater.AliveTime >= next)
            {
                next = Updater.AliveTime + every;
                act();
            }
            if (child.Run()) End();
        }
        protected override void OnForceEnd() => child.ForceEnd();
    }

    sealed class ActionWaitRandom(int min, int max) : ActionWait
    {
        protected override void OnInit()
        {
            base.OnInit();
            waitTime = (max > min ? GameLogic.Random(min, max) : min) / 1000f;
        }
    }

    /// <summary>Looks at a place, or along a heading, before it ends.</summary>
    sealed class ActionRotate(EntityBase entity, Func<float> heading) : ActionBase
    {
        protected override void OnInit() => entity.m_AttackCtrl.RotateHero(heading());
        protected override void OnUpdate(float delta) { if (entity.m_AttackCtrl.RotateOver()) End(); }
        protected override void OnForceEnd() { }
    }

    sealed class ActionAttack(AIBase ai, int id, bool turn, bool special) : ActionBase
    {
        bool bPlayAttack;
        AttackControl Control => ai.m_Entity.m_AttackCtrl;

        /// <summary>Nobody shoots at the hero from where he cannot see it.</summary>
        protected override void OnInit()
        {
            bPlayAttack = false;
            ai.RemoveAttack();
            if (Hero && ai.m_Entity.m_HatredTarget == Hero && !ai.m_Entity.GetIsInCamera()) End();
        }

        protected override void OnUpdate(float delta)
        {
            if (turn && (!bPlayAttack || ai.IsCanRotate)) Control.RotateUpdate(ai.m_Entity.m_HatredTarget);
            if (!bPlayAttack)
            {
                if (turn && !Control.RotateOver()) return;
                bPlayAttack = true;
                ai.StartAttack(id, turn, special);
            }
            if (ai.GetAttackEnd()) End();
        }

        protected override void OnForceEnd() { }
    }
}
