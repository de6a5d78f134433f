#version 330
layout(location = 0) in vec2 aPos;     // pixels from the lower left
layout(location = 1) in vec4 aEnds;    // of its middle line, in pixels of a floor seen from above
layout(location = 2) in vec3 aReach;   // how wide it is, how far it is full, and 1 for whose floor helps
uniform vec2 size;
uniform float tilt;
out vec2 p;
flat out vec4 ends;
flat out vec3 reach;
void main() { p = vec2(aPos.x, aPos.y / tilt); ends = aEnds; reach = aReach; gl_Position = vec4(aPos / size * 2.0 - 1.0, 0.0, 1.0); }
