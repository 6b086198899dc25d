// Everything flat: pictures, letters, rounded boxes and bands, mixed in one batch. The look's first number tells which.
between vec2 uv;
between vec4 ink;
flat between vec4 border, shape, corners, look;

#ifdef VERTEX
in vec4 aShape, aCorners, aLook, aBorder;
void main() {
    uv = aUv;
    ink = aColor;
    border = aBorder;
    shape = aShape;
    corners = aCorners;
    look = aLook;
    gl_Position = uViewProjection * vec4(aPosition, 1);
}
#else
uniform sampler2D uPages[5];
const float kSpread = 9.0;

vec4 Picture(vec4 texel) {
    texel *= vec4(ink.rgb * ink.a, ink.a);
    texel.rgb = mix(texel.rgb, vec3(Grey(texel.rgb)), look.y);
    texel.a *= 1.0 - look.z;
    return texel;
}

float Edge(vec2 p) {
    float radius = p.x > 0.0 ? (p.y > 0.0 ? corners.z : corners.y) : (p.y > 0.0 ? corners.w : corners.x);
    vec2 q = abs(p) - shape.xy + radius;
    return min(max(q.x, q.y), 0.0) + length(max(q, 0.0)) - radius;
}

void main() {
    float step = max(1e-6, 0.7071 * length(vec2(length(dFdx(uv)), length(dFdy(uv)))));
    int kind = int(look.x + 0.5);
    if (kind == 0) pixel = Picture(texture(uPages[0], uv));
    else if (kind == 1) pixel = Picture(texture(uPages[1], uv));
    else if (kind == 2) pixel = Picture(texture(uPages[2], uv));
    else if (kind == 3) pixel = Picture(texture(uPages[3], uv));
    else if (kind == 4) {
        float field = texture(uPages[4], uv / vec2(textureSize(uPages[4], 0))).r;
        float inside = (field - 0.5) * 2.0 * kSpread + look.y;
        float cover = clamp(inside / step + 0.5, 0.0, 1.0);
        if (look.z > 0.0) cover = smoothstep(-look.z - step * 0.5, look.z + step * 0.5, inside);
        pixel = vec4(ink.rgb, 1) * ink.a * cover;
    } else if (kind == 5) {
        float edge = Edge(uv);
        float soft = shape.w;
        float cover = soft > 0.0 ? smoothstep(soft, -soft, edge) : clamp(0.5 - edge / step, 0.0, 1.0);
        vec4 fill = vec4(ink.rgb + Grain(), 1) * ink.a;
        if (shape.z > 0.0) {
            float line = clamp((edge + shape.z) / step + 0.5, 0.0, 1.0) * border.a;
            fill = mix(fill, vec4(border.rgb, 1), line);
        }
        pixel = fill * cover;
    } else if (kind == 6) {
        float cover = clamp(0.5 - Edge(uv) / step, 0.0, 1.0);
        float below = clamp(0.5 - Edge(uv + vec2(0, shape.z)) / step, 0.0, 1.0);
        pixel = vec4(ink.rgb, 1) * ink.a * cover * (1.0 - below);
    } else {
        float across = max(1e-6, fwidth(uv.y));
        pixel = vec4(ink.rgb, 1) * ink.a * clamp((1.0 - abs(uv.y)) / across, 0.0, 1.0);
        pixel.a *= 1.0 - look.z;
    }
}
#endif
