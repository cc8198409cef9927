// Smooths stair steps along edges, then adds grain, which also hides the bands of dark gradients.
in vec2 uv;
out vec4 result;
uniform sampler2D picture;
uniform float time, grain, flip;

float hash(vec2 p) {
    vec3 q = fract(vec3(p.xyx) * .1031);
    q += dot(q, q.yzx + 33.33);
    return fract((q.x + q.y) * q.z);
}

#ifdef FRUGAL
// The film has fewer pixels than the window. It is smoothed along edges and sharpened elsewhere, but no pixel gets brighter
// or darker than its neighbours.
vec3 smoothed(vec2 at) {
    vec2 px = 1 / vec2(textureSize(picture, 0));
    vec4 m = texture(picture, at), nw = texture(picture, at - px), se = texture(picture, at + px);
    vec4 ne = texture(picture, at + vec2(px.x, -px.y)), sw = texture(picture, at + vec2(-px.x, px.y));
    vec4 low = min(min(nw, ne), min(sw, se)), high = max(max(nw, ne), max(sw, se));
    vec2 way = vec2(sw.a + se.a - nw.a - ne.a, nw.a + sw.a - ne.a - se.a);
    way *= min(1 / (min(abs(way.x), abs(way.y)) + .01), 2 / (max(abs(way.x), abs(way.y)) + .0001));
    vec3 along = (texture(picture, at + way * px * .5).rgb + texture(picture, at - way * px * .5).rgb) / 2;
    vec3 sharp = clamp(m.rgb * 1.6 - (nw + ne + sw + se).rgb * .15, min(low, m).rgb, max(high, m).rgb);
    return mix(sharp, along, smoothstep(.06, .2, (high.a - low.a) / (high.a + .1)));
}
#else
vec3 smoothed(vec2 at) {
    vec2 px = 1 / vec2(textureSize(picture, 0));
    vec4 m4 = texture(picture, at);
    float m = m4.a;
    float nw = texture(picture, at - px).a, ne = texture(picture, at + vec2(1, -1) * px).a;
    float sw = texture(picture, at + vec2(-1, 1) * px).a, se = texture(picture, at + px).a;
    float low = min(m, min(min(nw, ne), min(sw, se))), high = max(m, max(max(nw, ne), max(sw, se)));
    if (high - low < max(.028, high * .11)) return m4.rgb;
    vec2 way = vec2(-((nw + ne) - (sw + se)), (nw + sw) - (ne + se));
    float small = 1 / (min(abs(way.x), abs(way.y)) + max((nw + ne + sw + se) * .03125, .0078));
    way = clamp(way * small, -8, 8) * px;
    vec3 near = .5 * (texture(picture, at + way * (1. / 3 - .5)).rgb + texture(picture, at + way * (2. / 3 - .5)).rgb);
    vec3 far = near * .5 + .25 * (texture(picture, at - way * .5).rgb + texture(picture, at + way * .5).rgb);
    float l = dot(far, vec3(.299, .587, .114));
    return l < low || l > high ? near : far;
}
#endif

void main() {
    vec3 x = smoothed(vec2(uv.x, mix(uv.y, 1 - uv.y, flip)));
    float l = dot(x, vec3(.299, .587, .114));
    x += (hash(gl_FragCoord.xy + fract(time) * 917.0) - .5) * mix(.034, .016, l) * grain;
    result = vec4(x, 1);
}
