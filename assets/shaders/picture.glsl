// A picture that stands on the board, on a quad, with its soft shadow below it.
between vec2 uv;
between mediump vec4 tint, emission;
between float height;
flat between vec4 fade;
flat between vec2 down;  // as the picture sees it
#ifdef VERTEX
in vec4 _Color, _TintColor, _EmissionColor;
in vec4 _WhiteScaleForce_GrayScaleEnabled_GrayScaleWorldPosY_GrayScaleForce;
const float kRoom = 1.3;  // for the shadow
void main() {
    vec3 place = ToWorld(vec3(aPosition.xy * kRoom, aPosition.z));
    uv = (aUv - 0.5) * kRoom + 0.5;
    down = -vec2(dot(normalize(vec3(aPlaceX.x, aPlaceY.x, aPlaceZ.x)), uUp),
                 dot(normalize(vec3(aPlaceX.y, aPlaceY.y, aPlaceZ.y)), uUp));
    tint = aColor * _Color * _TintColor;
    emission = _EmissionColor;
    height = place.y;
    fade = _WhiteScaleForce_GrayScaleEnabled_GrayScaleWorldPosY_GrayScaleForce;
    gl_Position = uViewProjection * vec4(place, 1);
}
#else
uniform sampler2D _MainTex;

// Its smaller copies are blurred ones. Outside of the picture the last of its edge fades away.
mediump float Blurred(vec2 p) {
    vec2 outside = max(abs(p - 0.5) - 0.5, 0.0);
    return textureLod(_MainTex, clamp(p, 0.0, 1.0), 4.0).a * (1.0 - smoothstep(0.0, 0.12, max(outside.x, outside.y)));
}

void main() {
    mediump vec4 color = clamp(uv, 0.0, 1.0) == uv ? texture(_MainTex, uv) : vec4(0);
    if (color.a > 0.0) color.rgb /= color.a;
    color *= tint;
    color.rgb = Faded(color.rgb + emission.rgb * emission.a, fade.x, fade.y, fade.z, fade.w, height);

    vec2 from = uv - down * 0.05;
    const float kSpread = 0.045;
    mediump float shadow = 0.0;
    for (int i = 0; i < 4; ++i) shadow += Blurred(from + kSpread * vec2(i < 2 ? -1 : 1, i % 2 == 0 ? -1 : 1));
    shadow *= 0.25 * 0.34 * tint.a;
    pixel = vec4(color.rgb * color.a + kShade * shadow * (1.0 - color.a), color.a + (1.0 - color.a) * shadow);
}
#endif
