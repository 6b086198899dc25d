// A picture on a shape, without light: pieces, icons, floors.
between vec2 uv;
between mediump vec4 tint, emission;
between float height;
flat between vec4 fade;
#ifdef VERTEX
in vec4 _Color, _TintColor, _EmissionColor, _MainTex_ST;
in vec4 _WhiteScaleForce_GrayScaleEnabled_GrayScaleWorldPosY_GrayScaleForce;
in vec2 _MainTexOffset;
void main() {
    vec3 place = ToWorld(aPosition);
    uv = aUv * _MainTex_ST.xy + _MainTex_ST.zw + _MainTexOffset;
    tint = aColor * _Color * _TintColor;
    emission = _EmissionColor;
    height = place.y;
    fade = _WhiteScaleForce_GrayScaleEnabled_GrayScaleWorldPosY_GrayScaleForce;
    gl_Position = uViewProjection * vec4(place, 1);
}
#else
uniform sampler2D _MainTex;
void main() {
    mediump vec4 color = texture(_MainTex, uv);
    if (color.a > 0.0) color.rgb /= color.a;
    color *= tint;
    color.rgb = Faded(color.rgb + emission.rgb * emission.a, fade.x, fade.y, fade.z, fade.w, height);
    pixel = vec4(color.rgb * color.a, color.a);
}
#endif
