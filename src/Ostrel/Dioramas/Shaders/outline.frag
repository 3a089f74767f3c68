uniform float width;
uniform vec4 tint;
out vec4 colour;

void main() {
    bool isHidden = getDistanceBehind() < gl_FragCoord.z;
    if (isHidden && width > 0.0) discard;
    colour = width > 0.0 ? tint * vec4(1.0, 0.97, 0.85, 1.0) : vec4(0.0);
}
