#version 330
// What the screen shows already, from its smaller copies: the farther, the stronger the tint.
in vec4 tint;
uniform sampler2D atlas;
out vec4 o;
void main() {
    float level = 3.0 * tint.a;
    vec2 size = vec2(textureSize(atlas, 0)), at = gl_FragCoord.xy / size, far = exp2(level) * 0.75 / size;
    vec4 sum = vec4(0.0);
    for (int i = 0; i < 4; i++) sum += textureLod(atlas, at + far * vec2(float(i & 1) * 2.0 - 1.0, float(i & 2) - 1.0), level);
    o = vec4(sum.rgb / 4.0, 1.0);
}
