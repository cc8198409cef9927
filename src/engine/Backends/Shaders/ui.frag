in vec2 uvMain;
in vec4 tint;
out vec4 result;
uniform sampler2D picture;
uniform vec4 color, off;      // what a toggle shows when it is on and when it is off
uniform float progress;

void main() {
    result = texture(picture, uvMain) * tint * mix(off, color, progress);
}
