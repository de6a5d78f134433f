#version 330
// Red floor with a dark and a bright rim, stronger where it is full; blue floor with a soft one. Never on stones, walls or what else stands in the room.
in vec2 uv;
uniform sampler2D mask;
uniform sampler2D roomDepth;
uniform vec4 roomAt;                   // screen pixel -> room pixel
uniform vec4 place;                    // where it lies over whoever stands in it, in screen pixels: only what hurts, and in a light line that shows on every coat
uniform float fades;                   // so many pixels around that place
out vec4 o;
void main() {
    float over = step(1.0, place.z);
    vec3 d = (texture(mask, uv).rgb - 0.5) * 24.0;
    vec4 c = vec4(0.30, 0.62, 0.95, 1.0) * smoothstep(-2.0, 2.0, d.b) * 0.34 + vec4(0.85, 0.96, 1.0, 1.0) * smoothstep(-2.0, 1.0, d.b) * smoothstep(5.0, 1.0, d.b) * 0.45;
    c = mix(c, vec4(1.0, 0.97, 0.91, 1.0) * smoothstep(-6.0, -4.8, d.r) * (1.0 - smoothstep(-2.6, -1.4, d.r)), over);
    float within = smoothstep(-0.6, 0.6, d.r), line = within * smoothstep(4.1, 2.9, d.r), dark = smoothstep(-2.6, -1.4, d.r) - within;
    vec3 red = vec3(0.94, 0.16, 0.25);
    c = mix(c, vec4(red, 1.0), within * mix(0.30, 0.55, smoothstep(-0.6, 0.6, d.g)) * mix(1.0, 0.7, over));
    c = mix(mix(c, vec4(red, 1.0), line), vec4(0.12, 0.03, 0.10, 1.0), dark * 0.75);
    vec2 at = uv * vec2(textureSize(mask, 0)) * 4.0, beside = max(max(place.xy - at, at - place.zw), 0.0);
    c *= 1.0 - over * smoothstep(0.0, fades, length(beside));
    o = c * step(1.0, texelFetch(roomDepth, min(ivec2(gl_FragCoord.xy * roomAt.z + roomAt.xy), textureSize(roomDepth, 0) - 1), 0).r);
}
