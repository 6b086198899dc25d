#pragma once
#include <map>

#include "pieces/format/FormatClasses.h"
#include "pieces/layers/definitions/PieceLayerDef.h"

// Makes a definition of any kind, as it is by default.
class PieceLayerDefsFactory {
public:
    static std::unique_ptr<PieceLayerDef> CreatePieceLayerDef(PieceLayerTypes kind);  // throws if there is no such kind
    static std::vector<PieceLayerTypes> Kinds();

    template <class T>
    static bool Add() {
        return AddFormatClass<PieceLayerDef, T>() &&
               Entries().emplace(T().LayerType(), [] { return std::unique_ptr<PieceLayerDef>(new T); }).second;
    }

private:
    using Maker = std::unique_ptr<PieceLayerDef> (*)();
    static std::map<PieceLayerTypes, Maker>& Entries();
};

#define REGISTER_LAYER_DEF(Class) \
    [[maybe_unused]] static const bool isRegistered##Class = PieceLayerDefsFactory::Add<Class>()
