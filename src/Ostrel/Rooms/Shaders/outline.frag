#version 330
uniform sampler2D behind;
uniform vec2 corner;    // of this layer in the picture behind it
uniform float width;
uniform vec4 tint;
out vec4 colour;

void main() {
    bool isHidden = texelFetch(behind, ivec2(gl_FragCoord.xy + corner), 0).r < gl_FragCoord.z;
    if (isHidden && width > 0.0) discard;
    colour = width > 0.0 ? tint : vec4(0.0);
}
