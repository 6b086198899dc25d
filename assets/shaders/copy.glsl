// A picture over the whole target, as it is.
between vec2 uv;
#ifdef VERTEX
void main() {
    uv = aUv;
    gl_Position = uViewProjection * vec4(ToWorld(aPosition), 1);
}
#else
uniform sampler2D _MainTex;
void main() { pixel = texture(_MainTex, uv); }
#endif
