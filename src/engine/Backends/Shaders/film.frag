// From light to a picture: halo, exposure, film curve, corners and colours. Alpha keeps the brightness for the smoothing.
in vec2 uv;
out vec4 result;
uniform sampler2D picture, halo;
uniform float exposure, saturation, vignette;
uniform vec3 lift;

vec3 film(vec3 x) { return clamp(x * (2.51 * x + .03) / (x * (2.43 * x + .59) + .14), 0, 1); }

void main() {
    vec2 c = uv - .5;
    float r = dot(c, c);
    vec3 x = texture(picture, uv).rgb;
    // Colours drift apart towards the corners, as in a cheap lens.
    x.r = mix(x.r, texture(picture, uv + c * r * .008).r, .5);
    x.b = mix(x.b, texture(picture, uv - c * r * .008).b, .5);
    x += texture(halo, uv).rgb * .35 + lift;
    x *= exposure * mix(1.0, .22, smoothstep(.08, .55, r) * vignette);
    x = film(x);
    float l = dot(x, vec3(.2126, .7152, .0722));
    x = mix(vec3(l), x, .90 * saturation);
    x = mix(x * vec3(.90, 1.0, 1.10), x * vec3(1.05, 1.0, .93), smoothstep(.02, .45, l));   // cold shadows, warm lights
    x = pow(x, vec3(1 / 2.2));
    result = vec4(x, dot(x, vec3(.299, .587, .114)));
}
