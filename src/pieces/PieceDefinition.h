#pragma once
#include "pieces/PieceValue.h"
#include "pieces/layers/definitions/PieceLayerDef.h"

// A piece before it exists: its number, its place, and the layers that it is made of, the innermost first. Pieces are
// always made from a copy, so that play never changes what a level file said.
class PieceDefinition {
public:
    PieceDefinition() = default;
    explicit PieceDefinition(int id) : _id(id) {}
    PieceDefinition(int id, const ::PieceValue& value) : _pieceValue(value), _id(id) {}
    PieceDefinition(int id, const PieceDefinition& source, const ::PieceValue& value);
    PieceDefinition(int id, const PieceDefinition& source) : PieceDefinition(id, source, source._pieceValue) {}

    int Id() const { return _id; }  // -1 of a piece that is to get the next free one
    const ::PieceValue& PieceValue() const { return _pieceValue; }
    void SetPieceValue(const ::PieceValue& value) { _pieceValue = value; }
    const Vec3& Position() const { return _position; }
    void SetPosition(const Vec3& position) { _position = position; }
    const Quat& Rotation() const { return _rotation; }
    void SetRotation(const Quat& rotation) { _rotation = rotation; }

    // --- layers
    const std::vector<LayerDef>& PieceLayerDefinitions() const { return _pieceLayerDefinitions; }
    void AddLayerDef(LayerDef definition) { _pieceLayerDefinitions.push_back(std::move(definition)); }
    template <class T>
    T& AddLayerDef() {
        _pieceLayerDefinitions.push_back(LayerDef::Make<T>());
        return static_cast<T&>(*_pieceLayerDefinitions.back());
    }
    void RemoveLayerDef(PieceLayerTypes kind);  // the first of that kind
    void RemoveAllLayerDefBut(PieceLayerTypes kind);
    void RemoveAllLayerDefs() { _pieceLayerDefinitions.clear(); }
    PieceLayerDef* GetLayerDefByType(PieceLayerTypes kind) const;  // the first, or none
    bool HasLayer(PieceLayerTypes kind) const { return GetLayerDefByType(kind); }
    bool HaveLayerThatRequirePieceValue() const { return HasLayer(PieceLayerTypes::Merge); }
    std::vector<PieceLayerTypes> GetListOfLayerTypes() const;
    int GetAmountOfLayers() const { return int(_pieceLayerDefinitions.size()); }
    bool IsOK() const;

    // A ball keeps its number only bare, in ice or in a cage; under anything else its merge layer goes.
    void FIX_MERGE_LAYER();

    std::string GetName() const;
    std::string GetNameForTracking() const;
    bool HasSameLayers(const PieceDefinition& other) const;  // by their kinds
    bool Equals(const PieceDefinition& other) const;         // and of the same value
    bool EqualsForGoalsUi(const PieceDefinition& other) const;

    FIELDS(_pieceValue, _position, _rotation, _id, _pieceLayerDefinitions)

private:
    ::PieceValue _pieceValue;
    Vec3 _position{0};
    Quat _rotation = kNoRotation;
    int _id = 0;
    std::vector<LayerDef> _pieceLayerDefinitions;
};
