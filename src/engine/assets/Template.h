#pragma once
#include "engine/assets/LoadHandle.h"

// A tree of objects as it is authored: a screen, a piece, a scene. Read once into a sleeping original that can be
// looked at and copied.
//
//     {"name": "Shop", "use": "widgets/Card", "active": true, "layer": "UI", "tag": "Untagged",
//      "position": [0, 0, 0], "rotation": [0, 0, 90], "scale": [1, 1, 1],
//      "components": [{"type": "Label", "enabled": true, "text": "ID_SHOP", "size": 48}],
//      "children": [{"name": "Title"}]}
//
// Every member may be left out. "use" starts from another template and changes it: components are matched by their type
// (the second Label means the second one there), children by their name, and what isn't found is added. A component of
// a derived class takes the place of the one that it is derived from, with all its fields.
//
// A field that refers to an object or a component names the object:
//     "Card/Title"      from the root of this file      "/"  the root
//     "./Title"         from the object itself          "."  the object itself
//     "../Bar"          from its parent                 ".." its parent
//     "@pieces/Ball"    the root of another template, to be copied or looked at
// A data asset is named as it is: "settings/GameSettings".
class Template : public DataAsset {
public:
    Template();
    ~Template() override;

    SceneObject& Original() const { return *_original; }

    // Awake when the call returns, if it is active there.
    SceneObject& Instantiate(SceneObject* parent = nullptr, Keep keep = Keep::Local) const;

    static std::unique_ptr<DataAsset> Make(const std::string& name);  // for the catalogue

protected:
    void ReadContents() override;

private:
    SceneObject* _original = nullptr;
    std::unique_ptr<class TemplateReader> _reader;  // until its fields are read
};
