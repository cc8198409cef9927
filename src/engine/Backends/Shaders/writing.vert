// Letters and pictures on objects. They are lit like any surface.
layout(location = 0) in vec2 position;
layout(location = 1) in vec2 uv;
layout(location = 2) in vec4 color;
uniform mat4 model, viewProjection;

out vec3 at, face;
out vec2 uvMain, uvLight;
out vec4 shade;

void main() {
    vec4 p = vec4(position, 0, 1) * model;
    at = p.xyz;
    face = vec3(0, 0, 1) * mat3(model);
    uvMain = uv;
    uvLight = vec2(0);
    shade = vec4(pow(color.rgb, vec3(2.2)) / 2, color.a);
    gl_Position = p * viewProjection;
}
