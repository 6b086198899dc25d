#pragma once
#include "engine/render/Material.h"
#include "pieces/PieceValue.h"

class Mesh;
class Piece;
class Template;

// The colours of one ball.
struct BallMaterialProperties {
    Color TintColor{1}, EmissionColor{0, 0, 0, 1}, SpecularColor{1};
    float Contrast = 1;
    FIELDS(TintColor, EmissionColor, SpecularColor, Contrast)
};

// How the ball of one number looks.
class PieceRenderData {
public:
    const ::PieceValue& PieceValue() const { return _pieceValue; }  // for whoever edits the list
    void SetPieceValue(const ::PieceValue& value) { _pieceValue = value; }
    bool Loop() const { return _loop; }
    ::Material* Material() const { return _material.Get(); }
    const Color& ParticlesColor() const { return _particlesColor; }
    const BallMaterialProperties& MaterialProperties() const { return _materialProperties; }
    Mesh* CustomMesh() const { return _customMesh.Get(); }

    FIELDS(_pieceValue, _loop, _material, _particlesColor, _materialProperties, _customMesh)

private:
    ::PieceValue _pieceValue;
    bool _loop = true;
    Link<::Material> _material;
    Color _particlesColor{1};
    BallMaterialProperties _materialProperties;
    Link<Mesh> _customMesh;
};

// How all numbers look. Past the end of the list the looped entries come again.
class PiecesRenderData : public DataAsset {
public:
    const PieceRenderData& GetRenderData(const PieceValue& value) const;

    FIELDS(_rendersData, _2048RendersData)

private:
    std::vector<PieceRenderData> _rendersData, _2048RendersData;
};

// How large and heavy the ball of one number is.
class PieceTemplateData {
public:
    const ::PieceValue& PieceValue() const { return _pieceValue; }
    Vec3 PieceScale() const { return Vec3(_scale); }
    float PieceMass() const { return _mass; }

    FIELDS(_pieceValue, _scale, _mass)

private:
    ::PieceValue _pieceValue;
    float _scale = 1, _mass = 1;
};

// One set of looks for all balls, and the template that every piece is made from.
class PiecesSkinData : public DataAsset {
public:
    const Piece& BaseTemplate() const;
    const ::PiecesRenderData& PiecesRenderData() const { return *_piecesRenderData; }
    const std::vector<PieceTemplateData>& Datas() const { return _datas; }
    // Of a number beyond the list the last entry; none only when there is no entry at all.
    const PieceTemplateData* GetPieceTemplateData(const PieceValue& value) const;

    FIELDS(_baseTemplate, _piecesRenderData, _datas)

private:
    Link<Template> _baseTemplate;
    mutable Link<Piece> _piece;
    Link<::PiecesRenderData> _piecesRenderData;
    std::vector<PieceTemplateData> _datas;
};
