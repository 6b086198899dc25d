// What all surfaces share.
float Grey(vec3 color) { return dot(color, vec3(0.3, 0.59, 0.11)); }

// Colour ramps show steps on a phone; less than one step of noise hides them.
float Grain() { return (fract(52.9829189 * fract(dot(gl_FragCoord.xy, vec2(0.06711056, 0.00583715)))) - 0.5) / 255.0; }

// Towards white, and grey above a height of the world, as boards do when they are lost. Of colours that are
// premultiplied by how solid they are.
vec3 Faded(vec3 color, float solid, float white, float isGrey, float greyAbove, float grey, float height) {
    float all = max(grey, isGrey * smoothstep(greyAbove - 1.1, greyAbove - 0.2, height));
    color = mix(color, vec3(Grey(color)) * 0.9, clamp(all, 0.0, 1.0));
    return mix(color, vec3(solid), clamp(white, 0.0, 1.0));
}
vec3 Faded(vec3 color, float white, float isGrey, float greyAbove, float grey, float height) {
    return Faded(color, 1.0, white, isGrey, greyAbove, grey, height);
}
