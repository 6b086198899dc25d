// A solid thing in soft daylight, with a sheen and a brighter rim. With SHADES its picture holds several, one beside
// the other, and an offset leads from the first to the others.
between vec2 uv;
between vec3 normal, place;
between mediump vec4 tint, emission, shine;
flat between vec4 fade;
#ifdef VERTEX
in vec4 _Color, _TintColor, _EmissionColor, _SpecularColor, _MainTex_ST;
in vec4 _WhiteScaleForce_GrayScaleEnabled_GrayScaleWorldPosY_GrayScaleForce;
#ifdef SHADES
in vec4 _MainTexOffset;
#endif
void main() {
    place = ToWorld(aPosition);
    normal = TurnToWorld(aNormal);
    uv = aUv * _MainTex_ST.xy + _MainTex_ST.zw;
#ifdef SHADES
    uv = vec2(0.08, 0.75) + uv * vec2(0.9, 0.2) + _MainTexOffset.zw;
#endif
    tint = aColor * _Color * _TintColor;
    emission = _EmissionColor;
    shine = _SpecularColor;
    fade = _WhiteScaleForce_GrayScaleEnabled_GrayScaleWorldPosY_GrayScaleForce;
    gl_Position = uViewProjection * vec4(place, 1);
}
#else
uniform sampler2D _MainTex;
void main() {
    mediump vec4 color = texture(_MainTex, uv);
    if (color.a > 0.0) color.rgb /= color.a;
    color *= tint;
    mediump vec3 n = normalize(normal), toEye = -cross(uRight, uUp);
    mediump float light = dot(n, kSun) * 0.5 + 0.5;
    mediump vec3 shaded = color.rgb * mix(vec3(0.52, 0.5, 0.66), vec3(1.1, 1.07, 1.0), light);
    mediump float gloss = pow(max(dot(n, normalize(kSun + toEye)), 0.0), 14.0) * 0.7;
    mediump float rim = pow(1.0 - max(dot(n, toEye), 0.0), 3.0) * 0.25;
    shaded += shine.rgb * shine.a * (gloss + rim) + emission.rgb * emission.a;
    shaded = Faded(shaded, fade.x, fade.y, fade.z, fade.w, place.y);
    pixel = vec4(shaded * color.a, color.a);
}
#endif
