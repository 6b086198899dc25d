#include "engine/render/gpu/Shader.h"

#include "engine/assets/Assets.h"
#include "engine/base/Clock.h"
#include "engine/platform/Window.h"
#include "engine/render/Camera.h"

namespace {
std::map<std::string, std::unique_ptr<Shader>>& Shaders() {
    static std::map<std::string, std::unique_ptr<Shader>> shaders;
    return shaders;
}

constexpr std::string_view kHead = R"(#version 300 es
precision highp float;
precision highp sampler2D;
precision highp sampler2DArray;
uniform mat4 uViewProjection;
uniform vec3 uEye, uRight, uUp;
uniform float uTime;
)";
constexpr std::string_view kVertexHead = R"(#define VERTEX
#define between out
in vec3 aPosition;
in vec3 aNormal;
in vec2 aUv;
in vec4 aColor;
in vec4 aPlaceX, aPlaceY, aPlaceZ;
vec3 ToWorld(vec3 p) { return vec3(dot(aPlaceX, vec4(p, 1)), dot(aPlaceY, vec4(p, 1)), dot(aPlaceZ, vec4(p, 1))); }
vec3 TurnToWorld(vec3 d) { return normalize(vec3(dot(aPlaceX.xyz, d), dot(aPlaceY.xyz, d), dot(aPlaceZ.xyz, d))); }
)";
constexpr std::string_view kPixelHead = R"(#define between in
out vec4 pixel;
)";

unsigned CompileHalf(const std::string& name, GLenum kind, const std::string& text) {
    const unsigned half = glCreateShader(kind);
    const char* start = text.c_str();
    glShaderSource(half, 1, &start, nullptr);
    glCompileShader(half);
    int isGood = 0;
    glGetShaderiv(half, GL_COMPILE_STATUS, &isGood);
    if (isGood) return half;
    char complaint[1024] = "";
    glGetShaderInfoLog(half, sizeof complaint, nullptr, complaint);
    Log::Error(fmt::format("assets/shaders/{}.glsl: {}", name, complaint));
    glDeleteShader(half);
    return 0;
}
}  // namespace

Shader* Shader::Find(const std::string& name) {
    std::unique_ptr<Shader>& shader = Shaders()[name];
    if (shader && shader->_life == Gpu::Life()) return shader->_program ? shader.get() : nullptr;
    shader = Compile(name);
    return shader->_program ? shader.get() : nullptr;
}

void Shader::Reset() { Shaders().clear(); }

std::unique_ptr<Shader> Shader::Compile(const std::string& name) {
    auto shader = std::make_unique<Shader>();
    shader->_life = Gpu::Life();
    const std::size_t fileEnd = name.find('#');
    const std::string text = Assets::ReadText("shaders/" + name.substr(0, fileEnd));
    if (text.empty()) {
        Log::Error(fmt::format("there is no shader assets/shaders/{}.glsl", name));
        return shader;
    }
    std::string head(kHead);
    if (Window::IsDrawnInSoftware()) head += "#define mediump highp\n";  // halves cost it more, not less
    if (fileEnd != name.npos) head += "#define " + name.substr(fileEnd + 1) + "\n";
    const std::string common = Assets::ReadText("shaders/common");
    const unsigned vertex = CompileHalf(name, GL_VERTEX_SHADER, head + std::string(kVertexHead) + "#line 1\n" + text);
    const unsigned pixel =
        CompileHalf(name, GL_FRAGMENT_SHADER, head + std::string(kPixelHead) + common + "#line 1\n" + text);
    if (!vertex || !pixel) return shader;

    const unsigned program = glCreateProgram();
    glAttachShader(program, vertex);
    glAttachShader(program, pixel);
    const std::pair<int, const char*> fixed[] = {{Position, "aPosition"}, {Normal, "aNormal"}, {Uv, "aUv"},
                                                 {VertexColor, "aColor"}, {PlaceX, "aPlaceX"}, {PlaceY, "aPlaceY"},
                                                 {PlaceZ, "aPlaceZ"},     {Shape, "aShape"},   {Corners, "aCorners"},
                                                 {Look, "aLook"},         {Border, "aBorder"}, {Layer, "aLayer"}};
    for (const auto& [location, input] : fixed) glBindAttribLocation(program, location, input);
    glLinkProgram(program);
    glDeleteShader(vertex);
    glDeleteShader(pixel);
    int isGood = 0;
    glGetProgramiv(program, GL_LINK_STATUS, &isGood);
    if (!isGood) {
        char complaint[1024] = "";
        glGetProgramInfoLog(program, sizeof complaint, nullptr, complaint);
        Log::Error(fmt::format("assets/shaders/{}.glsl: {}", name, complaint));
        glDeleteProgram(program);
        return shader;
    }
    shader->_program = program;
    shader->FindInstanceInputs();
    shader->FindUniforms();
    return shader;
}

// "_Number_Contrast" names two properties, "_MainTex_ST" one.
static std::vector<ShaderProperty> PropertiesIn(std::string_view name) {
    std::vector<ShaderProperty> properties;
    for (std::size_t start = 0; start < name.size();) {
        std::size_t end = name.find('_', start + 1);
        if (end != name.npos && name.substr(end).starts_with("_ST")) end = name.find('_', end + 1);
        end = std::min(end, name.size());
        properties.emplace_back(name.substr(start, end - start));
        start = end;
    }
    return properties;
}

// They get the places behind those of the shapes' own data, which stay as they are from one shader to the next.
void Shader::FindInstanceInputs() {
    char name[256];
    int count = 0, size = 0, length = 0, place = FirstOwn;
    GLenum type = 0;
    glGetProgramiv(_program, GL_ACTIVE_ATTRIBUTES, &count);
    for (int i = 0; i < count; ++i) {
        glGetActiveAttrib(_program, i, sizeof name, &length, &size, &type, name);
        if (name[0] != '_') continue;
        const auto properties = PropertiesIn(name);
        _instanceInputs.push_back(
            {place, properties[0], properties.size() > 1 ? properties : std::vector<ShaderProperty>()});
        glBindAttribLocation(_program, place++, name);
    }
    if (!_instanceInputs.empty()) glLinkProgram(_program);
}

void Shader::FindUniforms() {
    glUseProgram(_program);
    char name[256];
    int count = 0, size = 0, length = 0;
    GLenum type = 0;
    glGetProgramiv(_program, GL_ACTIVE_UNIFORMS, &count);
    int unit = 0;
    for (int i = 0; i < count; ++i) {
        glGetActiveUniform(_program, i, sizeof name, &length, &size, &type, name);
        if (name[0] != '_') continue;
        Input input{glGetUniformLocation(_program, name), ShaderProperty(name), {}, type};
        if (type == GL_SAMPLER_2D) {
            input.textureUnit = unit++;
            input.isLabels = std::string_view(name) == "_Labels";
            glUniform1i(input.location, input.textureUnit);
        }
        _uniforms.push_back(input);
    }
    if (const int letters = glGetUniformLocation(_program, "uLetters"); letters >= 0) glUniform1i(letters, kLetterUnit);
    _viewProjection = glGetUniformLocation(_program, "uViewProjection");
    _eye = glGetUniformLocation(_program, "uEye");
    _right = glGetUniformLocation(_program, "uRight");
    _up = glGetUniformLocation(_program, "uUp");
    _time = glGetUniformLocation(_program, "uTime");
}

void Shader::Use(const View& view) const {
    glUseProgram(_program);
    glUniformMatrix4fv(_viewProjection, 1, GL_FALSE, &view.viewProjection[0][0]);
    if (_eye >= 0) glUniform3fv(_eye, 1, &view.eye[0]);
    if (_right >= 0) glUniform3fv(_right, 1, &view.right[0]);
    if (_up >= 0) glUniform3fv(_up, 1, &view.up[0]);
    if (_time >= 0) glUniform1f(_time, float(std::fmod(Clock::Now(), 3600.0)));
}
