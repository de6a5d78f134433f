#version 330
// Light that is only added: alpha stays 0.
in vec2 p;
uniform vec3 color;
out vec4 o;
void main() { float g = clamp(1.0 - length(p), 0.0, 1.0); o = vec4(color * (g * g * (0.55 + 0.45 * g)), 0.0); }
