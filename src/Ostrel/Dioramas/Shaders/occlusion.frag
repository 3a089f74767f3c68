// "samples", "checksRange" and "hasBiasPage" are constants: each choice has a shader of its own.
uniform sampler2D distances, biasPage;
uniform vec4 tint;                  // alpha: the strength
uniform vec2 range;                 // the nearest and the farthest distance, in metres
uniform vec2 most;                  // the last pixel
uniform float unit;                 // the width of a pixel at a distance of one metre
uniform float radius, relief, bias; // in metres
uniform float grain;                // the size of a block of pixels that look in other directions
out vec4 colour;

float getDistance(vec2 pixel) {
    float d = texelFetch(distances, ivec2(clamp(pixel, vec2(0.0), most)), 0).r;
    return range.x * range.y / (range.y - d * (range.y - range.x));
}

void main() {
    vec2 pixel = floor(gl_FragCoord.xy);
    float here = getDistance(pixel);

    // The slope of the surface. Of both sides the one counts on which it goes on.
    float left = here - getDistance(pixel - vec2(1, 0)), right = getDistance(pixel + vec2(1, 0)) - here;
    float down = here - getDistance(pixel - vec2(0, 1)), up = getDistance(pixel + vec2(0, 1)) - here;
    vec2 slope = vec2(abs(left) < abs(right) ? left : right, abs(down) < abs(up) ? down : up);

    // A spiral that is turned at each pixel; four neighbours fill each other's gaps.
    vec2 cell = floor(pixel / grain), block = floor(cell * 0.5), at = cell - block * 2.0;
    float turn = fract(52.98292 * fract(dot(block, vec2(0.06711056, 0.00583715)))) * 6.2832 + (at.x + abs(at.x - at.y) * 2.0) * 1.5708;
    float least = hasBiasPage ? bias * texelFetch(biasPage, ivec2(mod(pixel, vec2(textureSize(biasPage, 0)))), 0).r : bias;
    float width = here * unit, reach = radius / width, sum = 0.0;
    float facing = inversesqrt(1.0 + dot(slope, slope) / (width * width));
    for (int i = 0; i < samples; i++) {
        float angle = turn + float(i) * 2.399963;
        vec2 way = vec2(cos(angle), sin(angle)) * sqrt((float(i) + 0.5) / float(samples)) * reach;
        float outward = facing * (here + dot(slope, way) - getDistance(pixel + way));
        float shade = clamp((outward - least) / relief, 0.0, 1.0);
        sum += checksRange ? shade * clamp(2.0 - outward / radius, 0.0, 1.0) : shade;
    }

    colour = vec4(0.0, 0.0, 0.0, tint.a * sum / float(samples));
}
