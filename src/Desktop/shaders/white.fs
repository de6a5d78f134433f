#version 330
in vec2 uv;
uniform sampler2D atlas;
out vec4 o;
void main() { o = texture(atlas, uv); }
