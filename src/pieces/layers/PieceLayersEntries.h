#pragma once
#include "engine/assets/Template.h"
#include "pieces/layers/definitions/PieceLayerTypes.h"

// The templates that layers are made from, by their kind: those of every level first, which are there from the start.
class PieceLayersEntries : public DataAsset {
public:
    class Entry {
    public:
        PieceLayerTypes LayerType() const { return _layerType; }
        const ::AssetReference<Template>& AssetReference() const { return _assetRefMember; }
        FIELDS(_layerType, _assetRefMember)

    private:
        PieceLayerTypes _layerType{};
        ::AssetReference<Template> _assetRefMember;
    };

    const std::vector<Entry>& DefaultEntries() const { return _defaultEntries; }
    const std::vector<Entry>& Entries() const { return _entries; }
    const Entry* GetEntry(PieceLayerTypes kind) const;  // none when there is no such kind

    FIELDS(_defaultEntries, _entries)

private:
    std::vector<Entry> _defaultEntries, _entries;
};
