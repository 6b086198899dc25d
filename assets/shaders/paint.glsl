// Everything flat: pictures, letters, rounded boxes and bands. Each is a program of its own, so that no pixel pays for
// the others; few of each between each other are drawn by a mixed one, which tells them apart by look.w. A picture's
// border is its own light, its shape how far it has faded.
#ifdef MIXED
#define PICTURE
#define LETTER
#define BOX
#endif
between vec2 uv;
between mediump vec4 ink;
between float height;
flat between mediump vec4 border;
flat between vec4 shape, corners, look;

#ifdef VERTEX
in vec4 aShape, aCorners, aLook, aBorder;
in float aLayer;
void main() {
    uv = aUv;
    ink = aColor;
    height = aPosition.y;
    border = aBorder;
    shape = aShape;
    corners = aCorners;
    look = aLook;
    gl_Position = uViewProjection * vec4(aPosition, 1);
    gl_Position.z = (1.0 - 2.0 * aLayer) * gl_Position.w;
}
#else
float PixelStep() { return max(1e-6, 0.7071 * length(vec2(length(dFdx(uv)), length(dFdy(uv))))); }

#if defined(PICTURE) || defined(OWN_PICTURE)
#ifdef PICTURE
uniform sampler2DArray uSheets;
mediump vec4 Texel() { return texture(uSheets, vec3(uv, look.x)); }
#else
uniform sampler2D uPicture;
mediump vec4 Texel() { return texture(uPicture, uv); }
#endif

// Colours stay premultiplied all the way.
mediump vec4 Picture() {
    mediump vec4 color = Texel() * vec4(ink.rgb * ink.a, ink.a);
    color.rgb = mix(color.rgb, vec3(Grey(color.rgb)), look.y);
    color.rgb += border.rgb * border.a * color.a;
    color.rgb = Faded(color.rgb, color.a, shape.x, shape.y, shape.z, shape.w, height);
    color.a *= 1.0 - look.z;
    return color;
}
#endif

#ifdef LETTER
uniform sampler2D uLetters;
const float kSpread = 9.0;
mediump vec4 Letter() {
    float step = PixelStep();
    float field = texture(uLetters, uv / vec2(textureSize(uLetters, 0))).r;
    float inside = (field - 0.5) * 2.0 * kSpread + look.y;
    mediump float cover = clamp(inside / step + 0.5, 0.0, 1.0);
    if (look.z > 0.0) cover = smoothstep(-look.z - step * 0.5, look.z + step * 0.5, inside);
    return vec4(ink.rgb, 1) * ink.a * cover;
}
#endif

#ifdef BOX
float Edge(vec2 p) {
    float radius = p.x > 0.0 ? (p.y > 0.0 ? corners.z : corners.y) : (p.y > 0.0 ? corners.w : corners.x);
    vec2 q = abs(p) - shape.xy + radius;
    return min(max(q.x, q.y), 0.0) + length(max(q, 0.0)) - radius;
}

mediump vec4 Box() {
    float step = PixelStep(), edge = Edge(uv);
    if (look.x > 0.5) {  // a rim of light
        mediump float cover = clamp(0.5 - edge / step, 0.0, 1.0);
        mediump float below = clamp(0.5 - Edge(uv + vec2(0, shape.z)) / step, 0.0, 1.0);
        return vec4(ink.rgb, 1) * ink.a * cover * (1.0 - below);
    }
    float soft = shape.w;
    mediump float cover = soft > 0.0 ? 1.0 - smoothstep(-soft, soft, edge) : clamp(0.5 - edge / step, 0.0, 1.0);
    mediump vec4 fill = vec4(ink.rgb + Grain(), 1) * ink.a;
    if (shape.z > 0.0) {
        mediump float line = clamp((edge + shape.z) / step + 0.5, 0.0, 1.0) * border.a;
        fill = mix(fill, vec4(border.rgb, 1), line);
    }
    return fill * cover;
}
#endif

#ifdef BAND
void main() {
    float across = max(1e-6, fwidth(uv.y));
    pixel = vec4(ink.rgb, 1) * ink.a * clamp((1.0 - abs(uv.y)) / across, 0.0, 1.0);
    pixel.a *= 1.0 - look.z;
}
#elif defined(MIXED)
void main() { pixel = look.w < 0.5 ? Picture() : look.w < 2.5 ? Letter() : Box(); }
#elif defined(LETTER)
void main() { pixel = Letter(); }
#elif defined(BOX)
void main() { pixel = Box(); }
#else
void main() { pixel = Picture(); }
#endif
#endif
