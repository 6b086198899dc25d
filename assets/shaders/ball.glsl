// A glossy ball with its number, on an octagon that always faces the camera. Its edge is smooth at every size, and its
// soft shadow comes with it.
between vec2 at;          // 1 is the edge of the ball
between vec2 labelTurn;
between float height;
flat between mediump vec4 tint, emission, shine;
flat between vec4 number, grey;
flat between vec3 front;  // where on the ball its number is; z is 1 in the middle and below 0 behind
flat between vec2 shineAt;
flat between float gleamAt;  // along kGleamWay, in radii from the middle
const vec2 kGleamWay = vec2(0.8, 0.6);

// The ball's own colour, for those who give no other: yellow 2, green 4, blue 8 and so on.
vec3 ColorOf(int number) {
    const vec3 colors[11] = vec3[11](vec3(1.0, 0.76, 0.16), vec3(0.36, 0.77, 0.3), vec3(0.2, 0.68, 0.98),
                                     vec3(0.62, 0.4, 0.95), vec3(0.98, 0.4, 0.66), vec3(1.0, 0.55, 0.2),
                                     vec3(0.1, 0.76, 0.72), vec3(0.93, 0.26, 0.27), vec3(0.3, 0.38, 0.9),
                                     vec3(0.8, 0.32, 0.86), vec3(0.97, 0.67, 0.05));
    return colors[max(number - 1, 0) % 11];
}

const vec2 kShadowAt = vec2(0, -0.13);
const float kShadowReach = 1.24;

#ifdef VERTEX
in vec4 _Color, _TintColor, _EmissionColor, _SpecularColor;
in vec4 _Number_Contrast_WhiteScaleEnabled_WhiteScaleForce;
in vec4 _GrayScaleEnabled_GrayScaleWorldPosY_GrayScaleForce_GrayScale;

// A board at rest still lives: the light on each ball wanders a little, and now and then a gleam passes over them all.
void Breathe(vec2 place) {
    float phase = dot(place, vec2(0.9, 0.5));
    shineAt = vec2(-0.36, 0.45) + vec2(0.055 * sin(1.1 * uTime + phase), 0.04 * cos(0.8 * uTime + phase));
    gleamAt = 2.0 * (5.0 * mod(uTime, 7.0) - 6.0 - dot(place, kGleamWay));
}

void main() {
    vec3 x = vec3(aPlaceX.x, aPlaceY.x, aPlaceZ.x), y = vec3(aPlaceX.y, aPlaceY.y, aPlaceZ.y);
    vec3 middle = vec3(aPlaceX.w, aPlaceY.w, aPlaceZ.w);
    at = aPosition.xy * 2.0 * kShadowReach + kShadowAt;
    // A rolling ball sways its number instead of turning it upside down.
    float sway = 0.22 * dot(normalize(x), uUp);
    labelTurn = vec2(cos(sway), sin(sway));
    vec3 forward = normalize(cross(x, y));
    front = vec3(-dot(forward, uRight), -dot(forward, uUp), dot(forward, cross(uRight, uUp)));
    vec3 place = middle + 0.5 * (uRight * at.x * length(x) + uUp * at.y * length(y));
    height = place.y;
    Breathe(middle.xy);
    tint = _TintColor;
    if (tint.r < 0.0) tint.rgb = ColorOf(int(_Number_Contrast_WhiteScaleEnabled_WhiteScaleForce.x));
    tint *= _Color;
    emission = _EmissionColor;
    shine = _SpecularColor;
    number = _Number_Contrast_WhiteScaleEnabled_WhiteScaleForce;
    grey = _GrayScaleEnabled_GrayScaleWorldPosY_GrayScaleForce_GrayScale;
    gl_Position = uViewProjection * vec4(place, 1);
}
#else
uniform sampler2D _Labels;
const float kLabelSize = 0.77;  // of the ball's radius, to each side

// The level is that of the smaller copies of the texts.
float Label(vec2 p, float level) {
    if (front.z < 0.1) return -1.0;
    p -= front.xy;
    p += front.xy * dot(p, front.xy) * (1.0 / front.z - 1.0) / max(dot(front.xy, front.xy), 1e-6);
    p = vec2(p.x * labelTurn.x + p.y * labelTurn.y, p.y * labelTurn.x - p.x * labelTurn.y) / kLabelSize * 0.5 + 0.5;
    vec2 cells = vec2(8, textureSize(_Labels, 0).y / (textureSize(_Labels, 0).x / 8));
    float index = floor(number.x + 0.5);
    vec2 inside = clamp(p, 0.02, 0.98);
    float field = textureLod(_Labels, (vec2(mod(index, 8.0), floor(index / 8.0)) + inside) / cells, level).r;
    bool isInside = index > 0.5 && index < cells.x * cells.y && inside == p;
    return isInside ? (field - 0.5) * 16.0 / 96.0 * 2.0 * kLabelSize : -1.0;
}

void main() {
    float step = max(1e-5, 0.7071 * length(vec2(length(dFdx(at)), length(dFdy(at)))));
    float far = length(at);
    mediump float cover = clamp((1.0 - far) / step + 0.5, 0.0, 1.0);
    mediump float shadow = 0.3 * (1.0 - smoothstep(0.74, kShadowReach, length(at - kShadowAt))) * tint.a;
    if (cover <= 0.0) {
        pixel = vec4(kShade * shadow, shadow);
        return;
    }
    mediump vec3 n = vec3(at, sqrt(max(0.0, 1.0 - far * far)));
    mediump vec3 base = tint.rgb;
    mediump vec3 deep = base * base * 0.55 + base * 0.16;
    mediump vec3 light = mix(base * 1.05, vec3(1), 0.2);

    mediump float lit = dot(n, normalize(vec3(-0.36, 0.58, 0.73)));
    mediump vec3 color = mix(deep, base, smoothstep(-0.3, 0.58, lit));
    color = mix(color, light, smoothstep(0.45, 0.98, lit));
    color += base * 0.2 * smoothstep(0.74, 1.0, far) * (1.0 - smoothstep(-0.9, 0.1, at.y));  // light from the floor
    float fromGleam = dot(at, kGleamWay) - gleamAt;
    color = mix(color, vec3(1), 0.3 * exp(-5.0 * fromGleam * fromGleam));
    vec2 fromShine = at - shineAt;
    float glow = dot(fromShine, fromShine);
    color = mix(color, vec3(1), clamp(0.55 * exp(-glow * 9.0) + 0.5 * exp(-glow * 45.0), 0.0, 1.0) * shine.a);
    color = mix(vec3(0.5), color, 1.0 + number.y);

    // The number, with a darker edge below as if it were raised.
    float level = log2(step * 48.0 / kLabelSize);
    float shade = Label(at + vec2(0, 0.055), level), face = Label(at, level);
    color = mix(color, deep * 0.85, 0.6 * smoothstep(-0.05, 0.03, shade));
    color = mix(color, vec3(1), clamp(face / step + 0.5, 0.0, 1.0));

    color += emission.rgb * emission.a;
    color = Faded(color, max(number.z, 0.0) * number.w, grey.x, grey.y, max(grey.z, grey.w), height);

    mediump float solid = cover * tint.a;
    pixel = vec4(color * solid + kShade * shadow * (1.0 - solid), solid + (1.0 - solid) * shadow);
}
#endif
