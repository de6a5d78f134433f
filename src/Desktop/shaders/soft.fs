#version 330
// One shadow: a disc with a soft rim, or a pool that fades from its middle.
in vec2 uv;
in vec4 tint;                          // strength, pool
out vec4 o;
void main() {
    float r = length(uv), g = clamp(1.0 - r, 0.0, 1.0);
    float a = tint.r * mix(1.0 - smoothstep(0.62, 1.0, r), g * g * (0.55 + 0.45 * g), tint.g);
    o = vec4(a);
}
