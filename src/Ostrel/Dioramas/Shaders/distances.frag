// Takes over how far away everything is, and no colour.
out vec4 colour;

void main() {
    gl_FragDepth = getDistanceBehind();
    colour = vec4(0.0);
}
