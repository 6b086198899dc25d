#pragma once
#include <string>
#include <vector>

#include "engine/render/gpu/Gpu.h"

struct View;

// A program of the graphics processor, from assets/shaders. One file holds both halves, the first behind #ifdef VERTEX.
// Inputs of the vertex half whose names begin with "_" differ from one instance to the next, uniforms from one material
// to the next; both are filled by name from the properties. "in vec4 _Number_Contrast" takes a number from each of the
// two.
class Shader {
public:
    // None, with its complaint in the log, for one that isn't there or doesn't compile. A file can hold several: the
    // one named "paint#LETTER" is paint.glsl with LETTER defined.
    static Shader* Find(const std::string& name);
    static void Reset();

    static constexpr int kLetterUnit = 1;  // so that pictures and texts can be drawn by one call

    struct Input {
        int location;
        ShaderProperty property;
        std::vector<ShaderProperty> numbers;  // the properties of which it takes one number each
        unsigned type = GL_FLOAT_VEC4;
        int textureUnit = -1;  // of a texture
        bool isLabels = false;
    };
    const std::vector<Input>& InstanceInputs() const { return _instanceInputs; }
    const std::vector<Input>& Uniforms() const { return _uniforms; }

    void Use(const View& view) const;

    // Fixed places of what every shape has.
    enum Attribute {
        Position,
        Normal,
        Uv,
        VertexColor,
        PlaceX,
        PlaceY,
        PlaceZ,
        FirstOwn,
        Shape = FirstOwn,
        Corners,
        Look,
        Border,
        Layer
    };

private:
    static std::unique_ptr<Shader> Compile(const std::string& name);
    void FindInstanceInputs();
    void FindUniforms();

    unsigned _program = 0;
    int _life = 0;
    int _viewProjection = -1, _eye = -1, _right = -1, _up = -1, _time = -1;
    std::vector<Input> _instanceInputs, _uniforms;
};
