using System;
using System.Linq;

/// <summary>What openers would tell the windows, made up, so that a tester can open any of them.</summary>
static class Samples
{
    const int Bow = 1010101;

    /// <summary>What a real opener has told stays.</summary>
    public static void Register()
    {
        foreach (var proxy in typeof(Samples).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(Proxy)) && !type.IsAbstract))
            if (proxy.GetNestedType("Transfer") is { } type && type.GetConstructor([]) != null && proxy.GetConstructor([type]) != null)
            {
                object told = Activator.CreateInstance(type)!;
                foreach (var field in type.GetFields())
                    if (field.FieldType == typeof(string) && field.GetValue(told) is null or "") field.SetValue(told, field.Name);
                    else if (field.FieldType == typeof(LocalSave.EquipOne) && field.GetValue(told) == null) field.SetValue(told, LocalSave.Instance.mEquip.GetWearEquips().FirstOrDefault() ?? LocalSave.GetNewEquipByID(Bow, 1));
                var sample = (Proxy)Activator.CreateInstance(proxy, told)!;
                if (Mvc.GetProxy(sample.Name) == null) Mvc.Register(sample);
            }
    }
}
