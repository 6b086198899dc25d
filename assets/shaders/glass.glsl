// Clear, coloured glass: see-through in the middle, fuller towards its edges, with a bright sheen.
between vec3 normal, place;
between mediump vec4 tint, shine;
flat between vec4 fade;
#ifdef VERTEX
in vec4 _Color, _TintColor, _SpecularColor;
in vec4 _WhiteScaleForce_GrayScaleEnabled_GrayScaleWorldPosY_GrayScaleForce;
void main() {
    place = ToWorld(aPosition);
    normal = TurnToWorld(aNormal);
    tint = aColor * _Color * _TintColor;
    shine = _SpecularColor;
    fade = _WhiteScaleForce_GrayScaleEnabled_GrayScaleWorldPosY_GrayScaleForce;
    gl_Position = uViewProjection * vec4(place, 1);
}
#else
void main() {
    mediump vec3 n = normalize(normal), toEye = -cross(uRight, uUp);
    mediump float facing = abs(dot(n, toEye));
    mediump float rim = pow(1.0 - facing, 2.0);
    mediump float gloss = pow(max(dot(n, normalize(kSun + toEye)), 0.0), 24.0) * shine.a;
    mediump vec3 color = mix(tint.rgb * (0.8 + 0.3 * max(dot(n, kSun), 0.0)), vec3(1), rim * 0.5);
    color = Faded(mix(color, vec3(1), gloss), fade.x, fade.y, fade.z, fade.w, place.y);
    mediump float solid = clamp(tint.a * (0.75 + rim) + gloss, 0.0, 1.0);
    pixel = vec4(color * solid, solid);
}
#endif
