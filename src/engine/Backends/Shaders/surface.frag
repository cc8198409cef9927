in vec3 at, face;
in vec2 uvMain, uvLight;
in vec4 shade;
out vec4 result;

uniform sampler2D albedoMap;     // alpha is the roughness
uniform sampler2D normalMap;
uniform sampler2D lightMap;      // (light / 4) ^ (1 / 2.2), a channel for each group of lamps
uniform sampler2D shadowMap;

// A processor that stands in for the graphics card works out both sides of every "if". For it, the common cases have
// programs of their own, in which these are fixed, and the light is a little simpler.
#ifdef FRUGAL
const int kind = KIND, lighting = LIGHTING, lampCount = 3;
#define torch TORCH
#else
uniform int kind;                // as MaterialKind
uniform int lighting;            // 0 lamps only, 1 lightmap, 2 probes
uniform int lampCount;
#define torch (torchAt.w > 0)
#endif
uniform vec4 color;
uniform float roughness;         // below 0: from the picture
uniform float bumps, glow;
uniform float mirror;           // throws the flashlight straight back, as eyes do
uniform vec4 lightArea;
uniform vec3 groups[4];
uniform vec3 sides[6];
uniform vec3 ambient, fog, eye;
uniform float fogDensity;

uniform vec4 lampAt[8];          // w: range
uniform vec4 lampColor[8];       // w: 1 when its light on still things is baked
uniform vec4 lampAim[8];         // w: cosine of half the opening; below -1 for lamps that shine everywhere

uniform vec4 torchAt;            // w: range, 0 for none
uniform vec4 torchAim;           // w: half the opening in radians
uniform vec3 torchColor;
uniform mat4 torchMatrix;

// The tangents follow from how the picture lies on the surface: no mesh has to carry them.
vec3 bumped(vec3 n, float strength) {
    vec3 dx = dFdx(at), dy = dFdy(at);
    vec2 du = dFdx(uvMain), dv = dFdy(uvMain);
    vec3 px = cross(dy, n), py = cross(n, dx);
    vec3 t = px * du.x + py * dv.x, b = px * du.y + py * dv.y;
    float s = inversesqrt(max(max(dot(t, t), dot(b, b)), 1e-20));
    vec3 m = texture(normalMap, uvMain).xyz * 2 - 1;
    m.xy *= strength;
    // The picture's v runs down, the green of its relief up. Crossing in a left-handed scene turns both tangents round.
    return normalize(n * m.z - t * s * m.x + b * s * m.y);
}

#ifdef FRUGAL
// Like x ^ 2.2, within two hundredths of the light.
vec4 linear(vec4 x) { return x * x * (.157 + .843 * sqrt(sqrt(x))); }

float glossShare(vec3 n, vec3 v, float rough) {
    float turned = 1 - max(dot(n, v), 0), square = turned * turned;
    return (.04 + .96 * square * square * turned * (1 - rough)) * .25 / 3.14159;
}

float gloss(vec3 n, vec3 v, vec3 l, float rough) {
    vec3 h = v + l;
    float a = max(rough * rough, .03), nh = dot(n, h), d = nh * nh * (a * a - 1) / dot(h, h) + 1;
    return a * a / (d * d) * glossShare(n, v, rough);
}

// Four samples at the corners of a square that is turned differently in each pixel.
float torchShadow(vec3 n) {
    vec4 q = vec4(at + n * .015, 1) * torchMatrix;
    vec3 p = q.xyz / q.w * .5 + .5;
    float turn = fract(52.9829 * fract(dot(gl_FragCoord.xy, vec2(.06711, .00584))));
    vec2 way = vec2(turn, 1 - turn) * 1.8 / vec2(textureSize(shadowMap, 0)), side = vec2(-way.y, way.x);
    p.z -= .00004;
    return dot(vec4(1), step(p.z, vec4(texture(shadowMap, p.xy + way).r, texture(shadowMap, p.xy - way).r,
        texture(shadowMap, p.xy + side).r, texture(shadowMap, p.xy - side).r))) / 4;
}
float angle(float cosine) { return sqrt(max(2 - 2 * cosine, 0)) * (13 - cosine) / 12; }
#else
vec4 linear(vec4 x) { return pow(x, vec4(2.2)); }

float angle(float cosine) { return acos(clamp(cosine, -1, 1)); }

float gloss(vec3 n, vec3 v, vec3 l, float rough) {
    float a = max(rough * rough, .03), nh = max(dot(n, normalize(v + l)), 0), d = nh * nh * (a * a - 1) + 1;
    float f = .04 + .96 * pow(1 - max(dot(n, v), 0), 5) * (1 - rough);
    return a * a / (3.14159 * d * d) * f * .25;
}

// Nine samples around the point, turned differently in each pixel: that makes soft edges, and the film's grain hides their noise.
float torchShadow(vec3 n) {
    vec4 q = vec4(at + n * .015, 1) * torchMatrix;
    vec3 p = q.xyz / q.w * .5 + .5;
    float turn = fract(52.9829 * fract(dot(gl_FragCoord.xy, vec2(.06711, .00584)))) * 6.2832, lit = 0;
    float texel = 1 / float(textureSize(shadowMap, 0).x);
    for (int i = 0; i < 9; i++) {
        float angle = turn + i * 2.39996;
        vec2 way = vec2(cos(angle), sin(angle)) * sqrt((i + .5) / 9) * 2.2 * texel;
        lit += step(p.z - .00004, texture(shadowMap, p.xy + way).r);
    }
    return lit / 9;
}
#endif

// The light of a cheap flashlight: a hot spot, a ring and a soft rim.
float beam(vec3 direction) {
    float c = angle(dot(direction, torchAim.xyz)) * .5 / torchAim.w;
    return smoothstep(.50, .30, c) * .34 + smoothstep(.27, .05, c) * .75 + .10 * smoothstep(.03, 0., abs(c - .27));
}

void lamps(vec3 n, vec3 v, float rough, float bakedGloss, bool bakedToo, inout vec3 light, inout vec3 shine) {
    for (int i = 0; i < lampCount; i++) {
        vec3 l = lampAt[i].xyz - at;
        float d2 = dot(l, l), range2 = lampAt[i].w * lampAt[i].w;
        if (d2 > range2) continue;
        l *= inversesqrt(d2);
        float end = 1 - d2 * d2 / (range2 * range2);
        // Lamps that aren't baked move along with the player. They get hardly brighter at close range, or a wall in front of him would blind him.
        float k = end * end / (d2 + (lampColor[i].w > .5 ? .05 : 1.8));
        if (lampAim[i].w > -1) k *= smoothstep(lampAim[i].w, mix(lampAim[i].w, 1, .3), dot(-l, lampAim[i].xyz));
        vec3 c = lampColor[i].rgb * k;
        bool baked = lampColor[i].w > .5;
        if (!baked || bakedToo) light += c * max(dot(n, l) * .8 + .2, 0);
        shine += c * gloss(n, v, l, rough) * max(dot(n, l), 0) * (baked ? bakedGloss : 1);
    }
}

// The sky's picture goes once around the horizon, from 65 degrees above to 35 below it. Its two halves lie one on top of the other.
vec4 skyTowards(vec3 way) {
    float turn = min(atan(way.x, way.z) / 3.14159 + 1, 1.9999), down = (65 - degrees(asin(way.y))) / 100;
    return textureLod(albedoMap, vec2(clamp(fract(turn), .0003, .9997), (clamp(down, .001, .999) + floor(turn)) / 2), 0);
}

void main() {
    vec3 v = eye - at;
    float dist = length(v);
    v /= dist;
    vec4 tex = (kind == 6 ? skyTowards(-v) : texture(albedoMap, uvMain)) * vec4(color.rgb, 1);
    vec3 albedo = linear(tex).rgb * shade.rgb * 2;
    vec3 c;
    float alpha = 1;
    if (kind == 1 || kind == 6) {
        c = albedo * glow;
        alpha = color.a * (color.a < 1 ? tex.a : 1);
    } else if (kind == 4) {
        c = pow(color.rgb, vec3(2.2)) * glow;
        alpha = color.a;
    } else {
        float rough = roughness < 0 ? tex.a : roughness;
#ifdef WRITING
        bool front = dot(face, v) > 0;
#else
        bool front = gl_FrontFacing;
#endif
        vec3 n0 = normalize(front ? face : -face), n = bumps > 0 ? bumped(n0, bumps) : n0;
        vec3 light = vec3(0), shine = vec3(0);
        float bakedGloss = 1;
        if (lighting == 1) {
            vec4 g = linear(texture(lightMap, uvLight * lightArea.xy + lightArea.zw)) * 4;
            light = groups[0] * g.r + groups[1] * g.g + groups[2] * g.b + groups[3] * g.a;
            float bright = dot(light, vec3(.333));
            // The lightmap doesn't tell where its light comes from, so relief is lit as if from the eye.
            light *= clamp(1 + (dot(n, v) - dot(n0, v)) * .9, .4, 1.6);
            bakedGloss = smoothstep(.004, .05, bright);
        } else if (lighting == 2) {
            vec3 w = n * n;
            light = w.x * sides[n.x > 0 ? 0 : 1] + w.y * sides[n.y > 0 ? 2 : 3] + w.z * sides[n.z > 0 ? 4 : 5];
            float bright = dot(light, vec3(.333));
            bakedGloss = smoothstep(.004, .05, bright);
        } else {
            light = ambient * (.65 + .35 * n.y);
        }
        lamps(n, v, rough, bakedGloss, lighting == 0, light, shine);
        light += .0022;
        if (torch) {
            vec3 l = torchAt.xyz - at;
            float d = length(l);
            l /= d;
            float b = beam(-l);
            if (b > 0 && d < torchAt.w) {
                vec3 k = torchColor * b * torchShadow(n0) * max(dot(n, l), 0) / (3.0 + d * d * .13);
                light += k;
                shine += k * gloss(n, v, l, rough);
            }
        }
        c = albedo * light + shine;
        // A lamp's shade is dull when the lamp is out.
        if (kind == 2) c = c * .3 + albedo * glow;
        if (mirror > 0 && torch) c += albedo * torchColor * beam(-v) * mirror;
        if (kind == 3) {
            // Of glass one sees only the dirt and the reflections; everywhere else what lies behind it.
            float edge = pow(1 - abs(dot(n, v)), 4);
            alpha = clamp(color.a + edge * .5 + dot(shine, vec3(.333)), 0, 1);
            c = albedo * light * .5 + (light * edge * .3 + shine) / max(alpha, .05);
        }
    }
    float haze = 1 - exp(-dist * fogDensity);
    vec3 air = fog;
    if (torch) air += torchColor * beam(-v) * .0018 * log(1 + dist * 2);
#ifdef WRITING
    // Letters are drawn a little bolder: in bright light the paper would outshine their thin strokes.
    result = vec4(mix(c, air, haze) + air * .4, tex.a * (2 - tex.a) * shade.a);
#else
    if (alpha < 1) result = vec4(c * (1 - haze), alpha);
    else result = vec4(mix(c, air, haze) + air * .4, 1);
#endif
}
