#version 330
uniform sampler2D behind;       // the distances of the picture behind this layer
uniform vec2 scale, corner;     // from this layer's pixels to those of that picture
uniform vec2 size;              // of that picture

float getDistanceBehind() {
    vec2 place = gl_FragCoord.xy * scale + corner;
    bool isInside = place.x >= 0.0 && place.y >= 0.0 && place.x < size.x && place.y < size.y;
    return isInside ? texelFetch(behind, ivec2(place), 0).r : 1.0;
}
