#version 330
// Takes over how far away everything is, and no colour.
uniform sampler2D behind;
uniform vec2 corner;    // of this layer in the picture behind it
out vec4 colour;

void main() {
    gl_FragDepth = texelFetch(behind, ivec2(gl_FragCoord.xy + corner), 0).r;
    colour = vec4(0.0);
}
