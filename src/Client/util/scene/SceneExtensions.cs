using System;
using System.Collections.Generic;

namespace Utility
{
    /// <summary>More of what can be done with scene objects.</summary>
    public static partial class OrvexExpand
    {
        /// <summary>Every descendant; the object itself keeps its layer, and all do when there is none of that name.</summary>
        public static void ChangeLayerRecursively(this Transform? transform, string name)
        {
            if (Physics.FindLayer(name) is not (>= 0 and var layer)) return;
            for (int i = 0; transform && i < transform.ChildCount; i++) TransformTool.SetLayerChildren(transform.GetChild(i), layer);
        }

        /// <summary>Every object of the tree has one afterwards.</summary>
        public static void AddChildComponent<T>(this GameObject go) where T : Component, new()
        {
            go.GetOrAdd<T>();
            for (int i = 0; i < go.Transform.ChildCount; i++) go.Transform.GetChild(i).GameObject.AddChildComponent<T>();
        }

        /// <summary>Takes the first one from every object of the tree.</summary>
        public static void RemoveChildComponent<T>(this GameObject go) where T : Component
        {
            if (go.GetComponent<T>() is { } one) one.Destroy();
            for (int i = 0; i < go.Transform.ChildCount; i++) go.Transform.GetChild(i).GameObject.RemoveChildComponent<T>();
        }

        /// <summary>The first descendant of that name; a child's whole tree comes before the next child.</summary>
        public static Transform? FindChild(this Transform? root, string name, bool deepSearch)
        {
            for (int i = 0; root && i < root.ChildCount; i++)
            {
                var child = root.GetChild(i);
                if (child.GameObject.Name == name) return child;
                if (deepSearch && child.FindChild(name, true) is { } below) return below;
            }
            return null;
        }

        /// <summary>The rotation that stands an object upright on a surface; its heading can be kept.</summary>
        public static Quaternion GetNormalRotation(Vector3 normalUp, Transform trans, bool frozenY)
        {
            var up = Vector3.Transform(Vector3.UnitY, trans.Rotation);
            var axis = Vector3.Cross(up, normalUp);
            if (axis == Vector3.Zero) return trans.Rotation;
            float angle = MathF.Atan2(axis.Length(), Vector3.Dot(up, normalUp));
            var turned = Quaternion.CreateFromAxisAngle(Vector3.Normalize(axis), angle) * trans.Rotation;
            if (!frozenY) return turned;
            var (before, heading) = (trans.Rotation, trans.EulerAngles.Y);
            trans.Rotation = turned;
            trans.EulerAngles = new(trans.EulerAngles.X, heading, trans.EulerAngles.Z);
            turned = trans.Rotation;
            trans.Rotation = before;
            return turned;
        }

        /// <summary>A stick's direction as the camera sees it.</summary>
        public static Vector3 GetInputWorldDirction(Transform cameraTrans, Vector3 XYdirection)
        {
            if (XYdirection == Vector3.Zero) return default;
            var d = Vector3.Normalize(XYdirection);
            return cameraTrans.Forward * d.Y + Vector3.Transform(Vector3.UnitX, cameraTrans.Rotation) * d.X;
        }
    }

    /// <summary>Tests on layer masks.</summary>
    public static class OrvexLayerExpand
    {
        /// <summary>Whether the mask has the layer of that number.</summary>
        public static bool ContainsLayer(this int layerM, int layerS) => (layerM & 1 << layerS) != 0;
        public static bool ContainsLayer(this byte layerM, byte layerS) => ContainsLayer((int)layerM, layerS);
        /// <summary>Whether the mask has all layers of the other.</summary>
        public static bool ContainsLayerCalculated(this int layerM, int layerS) => (layerS & ~layerM) == 0;
        public static bool ContainsLayerCalculated(this byte layerM, byte layerS) => ContainsLayerCalculated((int)layerM, layerS);
    }

    public static class OrvexPhysicsExpand
    {
        static readonly List<CastHit> hits = new();

        /// <summary>What lies first under a point of the screen; an empty hit when nothing does. Without a radius the ray is thin.</summary>
        public static CastHit GetScreenPositionHitInfo(float distance, float radius, Vector2 screenPoint, Camera camera, int layerMask)
        {
            var (from, direction) = camera.ScreenToRay(screenPoint);
            bool any = radius != 0 ? Physics.SphereCast(from, radius, direction, distance, layerMask, hits)
                : Physics.RayCast(from, direction, distance, layerMask, hits);
            return any ? hits[0] : default;
        }
    }
}

namespace MonoComponents
{
    /// <summary>Tells that its object goes.</summary>
    public sealed class GODestroy : Component
    {
        public Action<GameObject>? OnDestroyEvent;
        protected override void OnDestroy() => OnDestroyEvent?.Invoke(GameObject);
    }
}
