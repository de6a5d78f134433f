using System;
using System.Buffers.Binary;
using System.Collections.Generic;
using System.Linq;
using System.Reflection;
using System.Reflection.Emit;
using System.Runtime.CompilerServices;

namespace Compiler;

/// <summary>What a script reads from its row: a setting written "name:value", or the one at that place.</summary>
sealed record Setting(string Name, int Place, Type Kind);

/// <summary>
/// The numbers, texts and settings that a script gives away in its code: "Attack(O(3, 5108))" names an attack that needs a row.
/// Read is all that the script may run of its own class, of its bases, and of the steps that it makes.
/// </summary>
sealed class ScriptConstants
{
    const BindingFlags Members = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;
    static readonly Dictionary<short, OpCode> codes = typeof(OpCodes).GetFields().Select(f => (OpCode)f.GetValue(null)!).ToDictionary(c => c.Value);

    readonly Type script;
    readonly HashSet<Type> made = [];
    readonly HashSet<MethodBase> seen = [];
    readonly Queue<MethodBase> waiting = new();
    /// <summary>Settings that wait in a field, often for a lambda.</summary>
    readonly Dictionary<FieldInfo, HashSet<object>> fields = [];

    /// <summary>What is called with constants, and for each parameter what it may get.</summary>
    public List<(ParameterInfo[] To, HashSet<object>[] Given)> Calls { get; } = [];
    public HashSet<Setting> Settings { get; } = [];

    public ScriptConstants(Type script)
    {
        this.script = script;
        Make(script);
        while (waiting.TryDequeue(out var method)) Read(method);
    }

    /// <summary>Whoever gets an object may call all that can be overridden.</summary>
    void Make(Type type)
    {
        if (!Ours(type) || !made.Add(type)) return;
        foreach (var constructor in type.GetConstructors(Members)) Run(constructor);
        foreach (var method in type.GetMethods(Members)) if (method.IsVirtual) Run(method);
    }

    void Run(MethodBase method)
    {
        if (method.DeclaringType is { } type && Ours(type) && seen.Add(method)) waiting.Enqueue(method);
    }

    bool Ours(Type type)
    {
        if (type.IsSubclassOf(typeof(AIBase.ActionBase))) return true;
        while (type.DeclaringType != null) type = type.DeclaringType;      // lambdas live in classes within
        return type.Assembly == script.Assembly && type.IsAssignableFrom(script);
    }

    /// <summary>Follows what lies on the stack. Each place there holds what it may be, nothing when that is not known; a list holds its items.</summary>
    void Read(MethodBase method)
    {
        if (method.GetMethodBody()?.GetILAsByteArray() is not { } code) return;
        var stack = new Stack<HashSet<object>>();
        var locals = new Dictionary<int, HashSet<object>>();
        var arriving = new Dictionary<int, HashSet<object>[]>();
        HashSet<object> Pop() => stack.TryPop(out var top) ? top : [];
        void Jump(int target)
        {
            if (arriving.TryGetValue(target, out var there)) Join(there);
            else arriving[target] = [.. stack.Select(s => new HashSet<object>(s))];
        }
        void Join(HashSet<object>[] others) { foreach (var (place, other) in stack.Zip(others)) { place.UnionWith(other); other.UnionWith(place); } }

        for (int at = 0; at < code.Length;)
        {
            if (arriving.Remove(at, out var others))
                if (stack.Count > 0) Join(others);
                else foreach (var place in others.Reverse()) stack.Push(place);
            var op = codes[code[at] == 0xfe ? (short)(0xfe00 | code[at + 1]) : code[at]];
            at += op.Size;
            var rest = code.AsSpan(at);
            int operand = op.OperandType switch
            {
                OperandType.InlineNone => 0,
                OperandType.ShortInlineBrTarget or OperandType.ShortInlineI or OperandType.ShortInlineVar => (sbyte)rest[0],
                OperandType.InlineVar => BinaryPrimitives.ReadInt16LittleEndian(rest),
                _ => BinaryPrimitives.ReadInt32LittleEndian(rest),
            };
            int[] targets = op.OperandType == OperandType.InlineSwitch ? new int[operand] : [];
            for (int i = 0; i < targets.Length; i++) targets[i] = BinaryPrimitives.ReadInt32LittleEndian(rest[(4 + 4 * i)..]);
            at += op.OperandType switch
            {
                OperandType.InlineNone => 0,
                OperandType.ShortInlineBrTarget or OperandType.ShortInlineI or OperandType.ShortInlineVar => 1,
                OperandType.InlineVar => 2,
                OperandType.InlineI8 or OperandType.InlineR => 8,
                OperandType.InlineSwitch => 4 + 4 * operand,
                _ => 4,
            };

            if (op.OperandType == OperandType.InlineMethod) Call(op, Method(method, operand), stack, Pop);
            else if (op == OpCodes.Ldtoken) stack.Push(Items(method.Module, operand));
            else if (op == OpCodes.Ldstr) stack.Push([method.Module.ResolveString(operand)]);
            else if (op == OpCodes.Dup) stack.Push(stack.Count > 0 ? stack.Peek() : []);
            else if (op.OperandType == OperandType.InlineField && op != OpCodes.Ldflda && op != OpCodes.Ldsflda) Keep(op, method, operand, stack, Pop);
            else if (Local(op, operand) is { } local)
            {
                if (op.Name!.StartsWith("st")) locals[local] = [.. Pop().OfType<Setting>()];
                else stack.Push(locals.GetValueOrDefault(local, []));
            }
            else if (op == OpCodes.Stelem_I4)
            {
                var (item, _, list) = (Pop(), Pop(), Pop());
                list.UnionWith(item);
            }
            else
            {
                for (int i = Count(op.StackBehaviourPop); i > 0; i--) Pop();
                for (int i = Count(op.StackBehaviourPush); i > 0; i--) stack.Push(Constant(op, operand) is { } number ? [number] : []);
            }
            if (op.OperandType is OperandType.InlineBrTarget or OperandType.ShortInlineBrTarget) Jump(at + operand);
            foreach (int target in targets) Jump(at + target);
            if (op.FlowControl is FlowControl.Branch or FlowControl.Return or FlowControl.Throw) stack.Clear();
        }
    }

    static int? Local(OpCode op, int operand) => !op.Name!.StartsWith("ldloc") && !op.Name.StartsWith("stloc") || op.Name.StartsWith("ldloca") ? null
        : op.OperandType == OperandType.InlineNone ? op.Name[^1] - '0' : operand;

    void Keep(OpCode op, MethodBase method, int token, Stack<HashSet<object>> stack, Func<HashSet<object>> pop)
    {
        var (ofType, ofMethod) = Generics(method);
        var field = method.Module.ResolveField(token, ofType, ofMethod)!;
        if (!fields.TryGetValue(field, out var held)) fields[field] = held = [];
        bool stores = op == OpCodes.Stfld || op == OpCodes.Stsfld;
        if (stores) held.UnionWith(pop().OfType<Setting>());
        if (!field.IsStatic) pop();
        if (!stores) stack.Push(held);
    }

    /// <summary>The setting that this call reads.</summary>
    Setting? Reads(MethodBase called, HashSet<object>[] given)
    {
        if (called.DeclaringType != typeof(SkillAloneBase) && called.DeclaringType != typeof(BuffAloneBase.BuffData)) return null;
        string? name = called.Name switch { nameof(SkillAloneBase.GetBuffID) => "buffid", nameof(SkillAloneBase.GetHiratio) => "hitratio", _ => given.Length > 0 ? given[0].OfType<string>().FirstOrDefault() : null };
        return called.Name switch
        {
            nameof(SkillAloneBase.GetInt) or nameof(SkillAloneBase.GetBuffID) or nameof(BuffAloneBase.BuffData.GetInputParamInt) when name != null => new(name, -1, typeof(int)),
            nameof(SkillAloneBase.GetFloat) or nameof(SkillAloneBase.GetHiratio) or nameof(BuffAloneBase.BuffData.GetInputParamFloat) when name != null => new(name, -1, typeof(float)),
            nameof(SkillAloneBase.GetStr) when name != null => new(name, -1, typeof(string)),
            "ArgInt" or "ArgFloat" or "Arg" when given[0].OfType<int>().ToArray() is [var place] => new("", place, called.Name == "ArgInt" ? typeof(int) : called.Name == "ArgFloat" ? typeof(float) : typeof(string)),
            _ => null,
        };
    }

    void Call(OpCode op, MethodBase called, Stack<HashSet<object>> stack, Func<HashSet<object>> pop)
    {
        if (op == OpCodes.Ldftn || op == OpCodes.Ldvirtftn)
        {
            if (op == OpCodes.Ldvirtftn) pop();
            else Run(called);
            stack.Push([]);
            return;
        }
        var parameters = called.GetParameters();
        var given = new HashSet<object>[parameters.Length];
        for (int i = given.Length - 1; i >= 0; i--) given[i] = pop();
        if (called.Name == nameof(RuntimeHelpers.InitializeArray)) given[0].UnionWith(given[1]);
        else if (given.Any(n => n.Count > 0)) Calls.Add((parameters, given));
        if (op == OpCodes.Newobj) Make(called.DeclaringType!);
        else if (!called.IsStatic) pop();
        if (op == OpCodes.Call) Run(called);
        else if (op == OpCodes.Callvirt && !called.IsVirtual) Run(called);
        if (op != OpCodes.Newobj && called is MethodInfo { ReturnType: var type } && type == typeof(void)) return;
        if (Reads(called, given) is not { } setting) stack.Push(called.DeclaringType == typeof(RuntimeHelpers) ? given[0] : []);
        else
        {
            Settings.Add(setting);
            stack.Push([setting]);
        }
    }

    static MethodBase Method(MethodBase inside, int token)
    {
        var (ofType, ofMethod) = Generics(inside);
        return inside.Module.ResolveMethod(token, ofType, ofMethod)!;
    }

    static (Type[]?, Type[]?) Generics(MethodBase inside) =>
        (inside.DeclaringType!.IsGenericType ? inside.DeclaringType.GetGenericArguments() : null, inside.IsGenericMethod ? inside.GetGenericArguments() : null);

    /// <summary>The given of a list that the compiler keeps ready.</summary>
    static HashSet<object> Items(Module module, int token)
    {
        if (token >> 24 != 4 || module.ResolveField(token) is not { } field || (field.Attributes & FieldAttributes.HasFieldRVA) == 0) return [];
        int[] items = new int[field.FieldType.StructLayoutAttribute!.Size / sizeof(int)];
        if (items.Length > 0) RuntimeHelpers.InitializeArray(items, field.FieldHandle);
        return [.. items.Cast<object>()];
    }

    static int? Constant(OpCode op, int operand) =>
        op == OpCodes.Ldc_I4 || op == OpCodes.Ldc_I4_S ? operand
        : op.Value >= OpCodes.Ldc_I4_M1.Value && op.Value <= OpCodes.Ldc_I4_8.Value ? op.Value - OpCodes.Ldc_I4_0.Value : null;

    static int Count(StackBehaviour way) => way switch
    {
        StackBehaviour.Pop0 or StackBehaviour.Push0 => 0,
        StackBehaviour.Pop1 or StackBehaviour.Popi or StackBehaviour.Popref or StackBehaviour.Push1 or StackBehaviour.Pushi or StackBehaviour.Pushi8 or StackBehaviour.Pushr4 or StackBehaviour.Pushr8 or StackBehaviour.Pushref => 1,
        StackBehaviour.Pop1_pop1 or StackBehaviour.Popi_pop1 or StackBehaviour.Popi_popi or StackBehaviour.Popi_popi8 or StackBehaviour.Popi_popr4 or StackBehaviour.Popi_popr8 or StackBehaviour.Popref_pop1 or StackBehaviour.Popref_popi or StackBehaviour.Push1_push1 => 2,
        StackBehaviour.Varpop or StackBehaviour.Varpush => 0,
        _ => 3,
    };
}
