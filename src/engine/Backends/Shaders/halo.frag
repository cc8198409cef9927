in vec2 uv;
out vec4 result;
uniform sampler2D picture;
uniform vec2 way;             // one pixel of the blur's direction
uniform float cut;            // only light brighter than this has a halo

void main() {
    vec3 sum = vec3(0);
    float total = 0;
    vec2 q = 1 / vec2(textureSize(picture, 0)), r = vec2(q.x, -q.y);
#ifdef FRUGAL
    for (int i = -6; i <= 6; i += 2) {
#else
    for (int i = -6; i <= 6; i++) {
#endif
        float w = exp(-i * i / 14.0);
        vec2 p = uv + way * i;
        vec3 c = (texture(picture, p + q).rgb + texture(picture, p - q).rgb + texture(picture, p + r).rgb + texture(picture, p - r).rgb) / 4;
        sum += min(max(c - cut, 0), vec3(6)) * w;
        total += w;
    }
    result = vec4(sum / total, 1);
}
