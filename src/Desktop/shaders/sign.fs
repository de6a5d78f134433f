#version 330
// How far inside a sign a place lies, one half is its edge: red for danger, green for its full part, blue for help.
in vec2 p;
flat in vec4 ends;
flat in vec3 reach;
out vec4 o;
void main() {
    vec2 way = ends.zw - ends.xy, at = p - ends.xy;
    float d = length(at - way * clamp(dot(at, way) / max(dot(way, way), 0.001), 0.0, 1.0));
    vec2 s = 0.5 + (reach.xy - d) / 24.0;
    o = vec4(s.x * (1.0 - reach.z), s.y * step(0.5, reach.y), s.x * reach.z, 1.0);
}
