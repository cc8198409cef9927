// Matrices come as System.Numerics keeps them, so vectors stand on the left.
layout(location = 0) in vec3 position;
layout(location = 1) in vec2 uv;
layout(location = 2) in vec3 normal;
layout(location = 3) in vec4 tint;
layout(location = 5) in vec2 uv2;
layout(location = 7) in vec4 bones;
layout(location = 8) in vec4 weights;

uniform mat4 model, viewProjection;
uniform float rim;            // how far an outline stands out, in metres for each metre from the eye
uniform vec3 eye;
#ifdef SKIN
uniform mat4 joints[64];
#endif

// Another program draws the depth first. Both must get exactly the same positions.
invariant gl_Position;
out vec3 at, face;
out vec2 uvMain, uvLight;
out vec4 shade;

void main() {
    vec4 p = vec4(position, 1) * model;
    vec3 n = normal * mat3(model);
#ifdef SKIN
    mat4 bent = joints[int(bones.x)] * weights.x + joints[int(bones.y)] * weights.y
              + joints[int(bones.z)] * weights.z + joints[int(bones.w)] * weights.w;
    p = vec4(position, 1) * bent;
    n = normal * mat3(bent);
#endif
    p.xyz += normalize(n) * rim * length(p.xyz - eye);
    at = p.xyz;
    face = n;
    uvMain = uv;
    uvLight = uv2;
    shade = tint;
    gl_Position = p * viewProjection;
    if (rim > 0.0) {
        // The outline is drawn a little nearer, or a floor that the thing stands on would hide it.
        vec4 nearer = vec4(mix(p.xyz, eye, 2.5 * rim), 1) * viewProjection;
        gl_Position.z = nearer.z / nearer.w * gl_Position.w;
    }
}
