// A piece of road, one unit wide: pale slabs between two kerbs, with a soft edge on the grass. Its arms lead from its
// middle towards -x, -z, +x and +z. One that is less than half paved is a path, trodden into the grass.
between vec2 at, ground;
flat between vec4 arms;
#ifdef VERTEX
in vec4 _Arms;
void main() {
    at = vec2(aPosition.x, -aPosition.y);
    arms = _Arms;
    vec3 place = ToWorld(aPosition);
    ground = place.xz;
    gl_Position = uViewProjection * vec4(place, 1);
}
#else
uniform vec4 _TintColor;

const float kHalfWidth = 0.31;

// From the kerb outwards. Where two arms meet, the corner between them is rounded.
float Outside() {
    if (arms == vec4(0, 0, 1, 1)) return abs(length(at - 0.5) - 0.5) - kHalfWidth;
    const float kRound = 0.3;
    float x = (at.x < 0.0 ? arms.x : arms.z) > 0.5 ? abs(at.y) : 9.0;
    float z = (at.y < 0.0 ? arms.y : arms.w) > 0.5 ? abs(at.x) : 9.0;
    float meet = max(kRound - abs(x - z), 0.0) / kRound;
    float end = any(greaterThan(arms, vec4(0.5))) ? length(at) : 9.0;
    return min(min(x, z) - meet * meet * kRound * 0.25, end) - kHalfWidth;
}

float OutsidePath() {
    float x = at.x < 0.0 ? arms.x : arms.z, z = at.y < 0.0 ? arms.y : arms.w, outside = 9.0;
    if (x > 0.0 && x < 0.5) outside = abs(at.y);
    if (z > 0.0 && z < 0.5) outside = min(outside, abs(at.x));
    return outside - 0.12;
}

float Noise(vec2 p) { return fract(sin(dot(p, vec2(12.9898, 78.233))) * 43758.5453); }

void main() {
    float outside = Outside(), soft = fwidth(outside) * 0.75 + 0.004;
    // Slabs, each a little different, with narrow joints.
    vec2 slab = ground * 2.0, within = abs(fract(slab) - 0.5), fine = fwidth(slab);
    float joint = max(smoothstep(0.5 - 0.045 - fine.x, 0.5, within.x), smoothstep(0.5 - 0.045 - fine.y, 0.5, within.y));
    float near = 1.0 - smoothstep(0.1, 0.35, max(fine.x, fine.y));
    mediump vec3 color = vec3(0.965, 0.875, 0.70) * (0.985 + 0.03 * Noise(floor(slab)) * near);
    color = mix(color, vec3(0.89, 0.77, 0.57), joint * 0.45 * near);
    // Darker towards the kerb, which is pale and stands out.
    color *= 1.0 - 0.10 * smoothstep(-0.16, -0.07, outside);
    color = mix(color, vec3(1.0, 0.965, 0.88), smoothstep(-0.075 - soft, -0.075 + soft, outside));
    mediump float solid = 1.0 - smoothstep(-soft, soft, outside);
    mediump float shade = 0.30 * (1.0 - smoothstep(0.0, 0.10, outside));
    float path = OutsidePath();
    if (path < outside) {
        color = vec3(0.93, 0.94, 0.70);
        solid = 0.6 * (1.0 - smoothstep(-0.06, 0.03, path));
        shade = 0.0;
    }
    color *= _TintColor.rgb;
    pixel = vec4(color * solid + vec3(0.10, 0.25, 0.10) * shade * (1.0 - solid), solid + shade * (1.0 - solid));
}
#endif
