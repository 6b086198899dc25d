#pragma once
#include "pieces/format/TypedRecord.h"
#include "pieces/layers/definitions/PieceLayerTypes.h"

// What one layer of a piece is like, as a level file says it: the kind, and for some kinds their health, size and more.
class PieceLayerDef {
public:
    virtual ~PieceLayerDef() = default;

    virtual PieceLayerTypes LayerType() const = 0;
    virtual bool IsMergeable() const { return false; }  // and so shows its number
    virtual bool CreateOnMerge() const { return false; }
    virtual void UpdateFromDef(const PieceLayerDef& other) = 0;  // takes over what another of the same class holds
    virtual std::string GetName() const;
    virtual bool IsOK() const { return true; }

    std::unique_ptr<PieceLayerDef> Clone() const;

    FIELDS()
};

using LayerDef = TypedRecord<PieceLayerDef>;

// Begins the definition of one kind:
//     class PieceLayerIceDef : public LayerDefOf<PieceLayerIceDef, PieceLayerTypes::Ice, PieceLayerBlockerDef> {};
// Each registers itself in its .cpp file, and with it its kind: REGISTER_LAYER_DEF(PieceLayerIceDef).
template <class Definition, PieceLayerTypes kKind, class Base = PieceLayerDef>
class LayerDefOf : public Base {
public:
    PieceLayerTypes LayerType() const override { return kKind; }
    void UpdateFromDef(const PieceLayerDef& other) override {
        if (const auto* same = dynamic_cast<const Definition*>(&other)) static_cast<Definition&>(*this) = *same;
    }
};
