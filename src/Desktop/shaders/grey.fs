#version 330
in vec2 uv;
in vec4 tint;
uniform sampler2D atlas;
out vec4 o;
void main() { vec4 c = texture(atlas, uv) * tint; o = vec4(vec3(dot(c.rgb, vec3(0.3, 0.59, 0.11))), c.a); }
