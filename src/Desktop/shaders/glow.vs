#version 330
layout(location = 0) in vec3 aPos;
uniform vec4 rect;                     // middle and half size, in clip space
out vec2 p;
void main() { p = aPos.xy; gl_Position = vec4(rect.xy + p * rect.zw, 0.0, 1.0); }
