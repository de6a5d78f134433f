using System.Numerics;

namespace Engine;

public class Transform : Component
{
    public Vector3 Position { get; set; }
    public Vector3 LocalPosition { get; set; }
    public Vector3 LocalScale { get; set; }
    public Quaternion Rotation { get; set; }
    public Quaternion LocalRotation { get; set; }
    public Vector3 EulerAngles { get; set; }
    public Vector3 LocalEulerAngles { get; set; }
    public Vector3 Forward { get => throw null!; }
    public void LookAt(Vector3 point) => throw null!;
    public Vector3 TransformPoint(Vector3 local) => throw null!;
    public Vector3 InverseTransformPoint(Vector3 world) => throw null!;
    public Transform? Parent { get => throw null!; }
    public void SetParent(Transform? parent, bool keepWorld = true) => throw null!;
    public int ChildCount { get => throw null!; }
    public Transform GetChild(int index) => throw null!;
    public Transform? Find(string path) => throw null!;
    public int SiblingIndex { get; set; }
}
