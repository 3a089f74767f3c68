// The patterns of Pattern.cs, mixed from the two colours of the material. "pattern" is a constant: each has a shader of its own.
const int SQUARES = 1, BRICKS = 2, CHECKER = 3, OCTAGONS = 4, HEXAGONS = 5, SCALES = 6, BOARDS = 7, GINGHAM = 8,
    PLAID = 9, DOTS = 10, LINES = 11, WICKER = 12, BRAID = 13, BANDS = 14, STRIPES = 15, SPRIGS = 16, SCALLOPS = 17,
    STARS = 18, PEELING = 19, PLANKS = 20, BROAD = 21, WORN = 22, HERRINGBONE = 23, PARQUET = 24, DIAMONDS = 25;

float hash(vec2 p) { return fract(sin(dot(p, vec2(12.9898, 78.233))) * 43758.5453); }

float noise(vec2 p) {
    vec2 i = floor(p), f = fract(p);
    f = f * f * (3.0 - 2.0 * f);
    return mix(mix(hash(i), hash(i + vec2(1, 0)), f.x), mix(hash(i + vec2(0, 1)), hash(i + vec2(1, 1)), f.x), f.y);
}

float cloud(vec2 p) { return noise(p) * 0.5 + noise(p * 2.3 + 7.0) * 0.3 + noise(p * 5.1 + 3.0) * 0.2; }

float inside(float d, float soft) { return 1.0 - smoothstep(-soft, soft, d); }   // 1 where d < 0

// ---- Tiles, boards and cloth. p counts in tiles, so joints stay crisp at any distance.

vec3 tiles(vec2 p) {
    float aa = 0.7 * length(fwidth(p)) + 0.001;
    if (pattern == BRICKS) p = vec2(p.x + 0.5 * mod(floor(p.y * 2.0), 2.0), p.y * 2.0);
    vec2 q = fract(p), e = min(q, 1.0 - q);
    float edge = min(e.x, e.y), tone = hash(floor(p));

    if (pattern == SQUARES) return mix(second, first * (0.94 + 0.09 * tone), smoothstep(0.012, 0.012 + aa, edge));
    if (pattern == BRICKS) return mix(second, first * (0.95 + 0.08 * tone), smoothstep(0.012, 0.012 + aa, min(e.x, e.y * 0.5)));
    if (pattern == CHECKER) {
        vec3 c = mod(floor(p.x) + floor(p.y), 2.0) < 0.5 ? first : second;
        return c * mix(0.80, 0.94 + 0.09 * tone, smoothstep(0.006, 0.006 + aa, edge));
    }
    if (pattern == OCTAGONS) {                              // with a small diamond at each corner
        float cut = e.x + e.y - 0.20;
        vec3 c = mix(second, first * (0.94 + 0.09 * tone), smoothstep(-aa, aa, cut));
        return c * mix(0.82, 1.0, smoothstep(0.008, 0.008 + aa, cut > 0.0 ? min(cut, edge) : -cut));
    }
    if (pattern == HEXAGONS) {
        vec2 r = vec2(1.0, 1.7320508), h = r * 0.5, u = mod(p, r) - h, w = mod(p - h, r) - h;
        vec2 m = dot(u, u) < dot(w, w) ? u : w, id = floor((p - m) * 2.0 + 0.5);
        m = abs(m);
        return mix(second, first * (0.88 + 0.18 * hash(id)), smoothstep(0.012, 0.012 + aa, 0.5 - max(m.x, dot(m, h))));
    }
    if (pattern == SCALES) {                                // fish scales, half a tile high
        float k = floor(p.y * 2.0) + 1.0, x = p.x - 0.5 * mod(k, 2.0), d = length(vec2(fract(x) - 0.5, k * 0.5 - p.y));
        vec2 id = d < 0.5 ? vec2(floor(x), k) : vec2(floor(p.x - 0.5 * mod(k - 1.0, 2.0)) + 0.3, k - 1.0);
        return mix(second, first * (0.92 + 0.12 * hash(id)), smoothstep(0.010, 0.010 + aa, abs(d - 0.5)));
    }
    if (pattern == BOARDS) return mix(second, first, smoothstep(0.02, 0.05 + aa, e.x));   // upright, with a groove
    if (pattern == GINGHAM) {
        vec2 s = smoothstep(-aa, aa, 0.25 - abs(q - 0.5));
        return mix(second, first, (s.x + s.y) * 0.5);
    }
    if (pattern == PLAID) {
        vec2 t = abs(q - 0.5), broad = smoothstep(0.26, 0.24, t) * 0.42, fine = smoothstep(0.035, 0.02, abs(t - 0.37)) * 0.35;
        return mix(first, second, min(1.0, broad.x + broad.y + fine.x + fine.y));
    }
    if (pattern == DOTS) {                                  // every second row shifted
        vec2 c = fract(vec2(p.x + 0.5 * mod(floor(p.y), 2.0), p.y)) - 0.5;
        return mix(second, first, smoothstep(-aa, aa, length(c) - 0.2));
    }
    if (pattern == LINES) return mix(first, second, smoothstep(0.20, 0.16, abs(q.x - 0.5)));
    if (pattern == WICKER) return mix(second, first, smoothstep(0.0, 0.35, mod(floor(p.x) + floor(p.y), 2.0) < 0.5 ? e.x : e.y));
    float strand = fract(p.x + p.y * 4.0);                  // BRAID
    return first * (0.86 + 0.16 * smoothstep(0.0, 0.3, strand) * smoothstep(1.0, 0.7, strand));
}

// ---- Wallpaper. w: metres along the wall and up.

float petal(vec2 p, vec2 at, vec2 r, float turn) {
    p -= at;
    float c = cos(turn), s = sin(turn);
    return (length(vec2(c * p.x + s * p.y, c * p.y - s * p.x) / r) - 1.0) * min(r.x, r.y);
}

vec3 wallpaper(vec2 w) {
    float soft = max(fwidth(w.x), fwidth(w.y)) + 0.0004;
    if (pattern == BANDS) return first * (0.95 + 0.07 * smoothstep(0.47, 0.53, abs(fract(w.x / 0.30) * 2.0 - 1.0)));
    float t = abs(fract(w.x / 0.24) - 0.5) * 0.24;
    if (pattern == STRIPES) return mix(first, second, inside(t - 0.045, soft) * 0.75 + inside(abs(t - 0.062) - 0.004, soft) * 0.6);
    if (pattern == SPRIGS) {                                // little flowers in offset rows
        float col = floor(w.x / 0.17);
        vec2 c = vec2(fract(w.x / 0.17) * 0.17 - 0.085, fract(w.y / 0.24 + 0.5 * mod(col, 2.0)) * 0.24 - 0.12);
        if (mod(col, 4.0) > 1.5) c.x = -c.x;
        float green = min(petal(c, vec2(0.022, -0.035), vec2(0.022, 0.009), 0.6), petal(c, vec2(-0.018, -0.015), vec2(0.02, 0.008), 2.4));
        green = min(green, max(abs(c.x - 0.008 * sin(c.y * 40.0)) - 0.0022, abs(c.y + 0.025) - 0.04));
        float bloom = 1.0;
        vec2 f = c - vec2(0.004, 0.034);
        for (int i = 0; i < 5; i++) {
            float a = float(i) * 1.2566 + 0.3;
            bloom = min(bloom, length(f - 0.0135 * vec2(sin(a), cos(a))) - 0.0105);
        }
        vec3 r = mix(first, mix(second, vec3(0.35, 0.52, 0.33), 0.55), inside(green, soft) * 0.75);
        return mix(mix(r, second, inside(bloom, soft)), vec3(0.98, 0.78, 0.35), inside(length(f) - 0.006, soft));
    }
    if (pattern == SCALLOPS) {                              // rows of arches with rings
        vec2 q = w / 0.28;
        float row = floor(q.y * 2.0), s = soft / 0.28;
        float d = length(vec2(fract(q.x + 0.5 * mod(row, 2.0)) - 0.5, q.y - row * 0.5));
        if (d > 0.5) d = length(vec2(fract(q.x + 0.5 * mod(row + 1.0, 2.0)) - 0.5, q.y - (row + 1.0) * 0.5));
        return mix(first, second, inside(abs(d - 0.47) - 0.022, s) * 0.9 + inside(abs(d - 0.33) - 0.012, s) * 0.55 + inside(d - 0.16, s) * 0.35);
    }
    if (pattern == STARS) {                                 // four points, every second row finer
        vec2 p = w / 0.21;
        float row = floor(p.y), size = mod(row, 2.0) < 1.0 ? 0.46 : 0.34;
        vec2 q = abs(fract(vec2(p.x + 0.5 * mod(row, 2.0), p.y)) - 0.5);
        return mix(first, second, 0.75 * (1.0 - smoothstep(size - 0.05, size + 0.03, sqrt(q.x) + sqrt(q.y))));
    }
    w.x = pos.x - pos.z;                                    // PEELING: stains, and holes down to the plaster
    vec3 r = first * (0.95 + 0.07 * inside(t - 0.06, soft)) * mix(0.80, 1.0, smoothstep(0.30, 0.62, cloud(w * 1.7 + 4.0)));
    r *= mix(0.80, 1.0, smoothstep(0.0, 0.75, w.y + 0.3 * noise(w * 4.0)));
    float hole = cloud(w * vec2(1.5, 1.15) + 11.0) + 0.05 * noise(w * 22.0);
    r = mix(r, r * 1.12 + 0.03, smoothstep(0.675, 0.70, hole));
    return mix(r, second * (0.92 + 0.12 * noise(w * 30.0)), smoothstep(0.705, 0.71, hole));
}

// ---- Floors. g: metres in the room.

// Brightness of a board: x across, y along.
float board(vec2 at, vec2 size, vec2 id, float gap, float soft) {
    vec2 e = min(at, size - at);
    return (0.89 + 0.17 * hash(id)) * (0.95 + 0.08 * noise(vec2(at.x * 60.0, at.y * 5.0) + id * 7.0))
         * mix(gap, 1.0, smoothstep(0.0, 0.004 + soft, min(e.x, e.y)));
}

float herringbone(vec2 g, float soft) {                     // blocks of 9 x 45 cm
    vec2 c = g / 0.09, i = floor(c), f = c - i;
    float k = mod(i.x - i.y, 10.0);
    return k < 5.0 ? 1.03 * board(vec2(f.y, f.x + k) * 0.09, vec2(0.09, 0.45), vec2(i.x - k, i.y), 0.78, soft)
                   : 0.95 * board(vec2(f.x, f.y + 9.0 - k) * 0.09, vec2(0.09, 0.45), vec2(i.x + 0.5, i.y - 9.0 + k), 0.78, soft);
}

vec3 flooring(vec2 g) {
    float soft = fwidth(g.x + g.y) + 0.0004;
    if (pattern == PARQUET) return first * herringbone(mat2(0.7071, 0.7071, -0.7071, 0.7071) * g, soft);
    if (pattern == HERRINGBONE) {                           // a dark line and a frieze along the edges of the room
        vec2 e = min(g, 4.0 - g), b = e.x < e.y ? g : g.yx, size = vec2(0.1, 0.8);
        float rim = min(e.x, e.y);
        if (rim < 0.20) return mix(first, second, 0.25) * board(mod(b, size), size, floor(b / size), 0.75, soft);
        return rim < 0.235 ? second : first * herringbone(g, soft);
    }
    if (pattern == DIAMONDS) {                              // big squares of strips, turned against each other, two tones
        vec2 i = floor(g / 0.5), c = g - i * 0.5, e = min(c, 0.5 - c);
        bool odd = mod(i.x + i.y, 2.0) > 0.5;
        if (odd) c = c.yx;
        float strip = floor(c.x / 0.125);
        return mix(first, second, odd ? 0.85 : 0.0) * board(vec2(c.x - strip * 0.125, c.y), vec2(0.125, 0.5), i * 4.0 + strip, 0.86, soft)
             * mix(0.86, 1.0, smoothstep(0.0, 0.006 + soft, min(e.x, e.y)));
    }

    vec2 size = pattern == BROAD ? vec2(0.25, 2.1) : vec2(0.16, 1.1);          // boards along z, each row shifted
    float row = floor(g.x / size.x), along = g.y / size.y + hash(vec2(row, pattern == BROAD ? 5.0 : 3.0));
    vec2 id = vec2(row, floor(along)), at = vec2(fract(g.x / size.x), fract(along)) * size;
    if (pattern == PLANKS) return first * board(at, size, id, 0.72, 0.002);
    if (pattern == WORN) {                                  // dusty, with open joints
        vec3 r = first * mix(0.85, 1.08, hash(id + 2.0)) * board(at, size, id, 0.42, 0.004);
        r = mix(r, second, 0.55 * smoothstep(0.45, 0.75, cloud(g * 1.3 + 2.0)));
        return r * mix(0.78, 1.0, smoothstep(0.30, 0.42, cloud(g * 2.1 + 9.0)));
    }
    vec2 knot = at - vec2(0.07 + 0.11 * hash(id + 3.0), 0.3 + 1.4 * hash(id + 9.0));                           // BROAD
    float d = length(knot * vec2(1.0, 0.55));
    float grain = 0.5 + 0.5 * sin((at.x + 0.012 * noise(at * vec2(8.0, 3.0)) + 0.02 * exp(-d * d * 900.0) * sign(knot.x)) * 210.0);
    vec3 r = first * board(at, size, id, 0.62, soft) * mix(1.0, 0.95 + 0.06 * grain, 1.0 - smoothstep(0.002, 0.008, soft));
    return mix(r, second, (1.0 - smoothstep(0.010, 0.020, d)) * 0.6);
}

vec3 patterned(vec3 n) {
    if (pattern == 0) return first;
    if (pattern < BANDS) return tiles(uv);
    if (pattern >= PLANKS) return flooring(clamp(pos.xz, 0.001, 3.999));
    return wallpaper(abs(n.y) > 0.7 ? pos.xz : vec2(abs(n.x) > 0.6 ? pos.z : pos.x, pos.y));
}
