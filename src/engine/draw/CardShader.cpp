#include "engine/draw/CardShader.h"

#include <GLES3/gl3.h>

#include <stdexcept>
#include <string>

#include "engine/draw/DrawList.h"

namespace Quorlan::Engine {

namespace {

constexpr const char* k_vertexShader = R"(
layout(location = 0) in vec2 position;
layout(location = 1) in vec2 uv;
layout(location = 2) in vec4 tint;
layout(location = 3) in vec4 effect;  // hue, saturation, value, additive
layout(location = 4) in uvec3 kind;   // clip, edge, softness

uniform vec4 view;  // left, bottom, and what scales to twice the screen
uniform vec4 clips[CLIPS];

out vec2 v_uv;
out vec4 v_tint;
out vec4 v_inside;
flat out mat3 v_hsv;
flat out float v_additive;
flat out float v_white;
flat out vec2 v_letter;

// Turns the hue, stretches saturation and value; all in one, as they are linear.
mat3 Hsv(float hue, float saturation, float value) {
    float u = value * saturation * cos(hue);
    float w = value * saturation * sin(hue);
    vec3 grey = vec3(0.299, 0.587, 0.114) * value;
    return mat3(grey.r + 0.701 * u + 0.168 * w, grey.r - 0.299 * u - 0.328 * w, grey.r - 0.3 * u + 1.25 * w,
                grey.g - 0.587 * u + 0.33 * w, grey.g + 0.413 * u + 0.035 * w, grey.g - 0.588 * u - 1.05 * w,
                grey.b - 0.114 * u - 0.497 * w, grey.b - 0.114 * u + 0.292 * w, grey.b + 0.886 * u - 0.203 * w);
}

void main() {
    gl_Position = vec4((position - view.xy) * view.zw - 1.0, 0.0, 1.0);
    v_uv = vec2(uv.x, 1.0 - uv.y);
    v_tint = tint;
    vec4 clip = clips[kind.x];
    v_inside = vec4(position - clip.xy, clip.zw - position);
    float value = effect.z * 16.0;
    v_hsv = Hsv(effect.x * 6.2831853, effect.y * 16.0, min(value, 1.0));
    // Brighter than itself means paler, up to white at 10. Stretching would turn dark outlines garish.
    v_white = sqrt(clamp((value - 1.0) / 9.0, 0.0, 1.0));
    v_additive = effect.w;
    v_letter = vec2(kind.yz) / 255.0;
}
)";

constexpr const char* k_fragmentShader = R"(
uniform sampler2D picture;

in vec2 v_uv;
in vec4 v_tint;
in vec4 v_inside;
flat in mat3 v_hsv;
flat in float v_additive;
flat in float v_white;
flat in vec2 v_letter;

out vec4 color;

void main() {
    if (any(lessThan(v_inside, vec4(0.0)))) discard;
    vec4 texel = texture(picture, v_uv);
    if (v_letter.x > 0.0) {
        // A distance field: the letter's edge is where the distance says, one pixel wide at any size.
        float blur = max(fwidth(texel.r) * 0.7, v_letter.y);
        texel = vec4(smoothstep(v_letter.x - blur, v_letter.x + blur, texel.r));
    }
    vec3 light = mix(clamp(v_hsv * texel.rgb, 0.0, texel.a), texel.aaa, v_white);
    color = vec4(light * v_tint.rgb, texel.a * (1.0 - v_additive)) * v_tint.a;
}
)";

void Replace(std::string& text, const std::string& word, const std::string& by) {
    text.replace(text.find(word), word.size(), by);
}

GLuint Compile(GLenum kind, const std::string& source) {
    const std::string full = "#version 300 es\nprecision highp float;\n" + source;
    const char* text = full.c_str();
    const GLuint shader = glCreateShader(kind);
    glShaderSource(shader, 1, &text, nullptr);
    glCompileShader(shader);
    GLint compiled = 0;
    glGetShaderiv(shader, GL_COMPILE_STATUS, &compiled);
    if (compiled) return shader;
    char log[1024] = "";
    glGetShaderInfoLog(shader, sizeof log, nullptr, log);
    throw std::runtime_error(log);
}

}  // namespace

unsigned BuildCardShader() {
    std::string vertex = k_vertexShader;
    Replace(vertex, "CLIPS", std::to_string(DrawList::k_clipsPerBatch));

    const GLuint program = glCreateProgram();
    for (const GLuint shader :
         {Compile(GL_VERTEX_SHADER, vertex), Compile(GL_FRAGMENT_SHADER, k_fragmentShader)}) {
        glAttachShader(program, shader);
        glDeleteShader(shader);
    }
    glLinkProgram(program);
    GLint linked = 0;
    glGetProgramiv(program, GL_LINK_STATUS, &linked);
    if (linked) return program;
    char log[1024] = "";
    glGetProgramInfoLog(program, sizeof log, nullptr, log);
    throw std::runtime_error(log);
}

}  // namespace Quorlan::Engine
