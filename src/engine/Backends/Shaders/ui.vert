layout(location = 0) in vec2 position;
layout(location = 1) in vec2 uv;
layout(location = 2) in vec4 color;
uniform mat4 place;
out vec2 uvMain;
out vec4 tint;

void main() {
    uvMain = uv;
    tint = color;
    gl_Position = vec4(position, 0, 1) * place;
}
