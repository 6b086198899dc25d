#pragma once
#include "engine/scene/SceneObject.h"
#include "pieces/format/TypedRecord.h"

class PiecesManager;

// The settings of something that a level places beside its pieces: a wall, a portal, water, a turning obstacle.
class EditorTemplateDef {
public:
    static constexpr bool kMayBeNone = true;  // in a level's file: not everything has settings

    virtual ~EditorTemplateDef() = default;
    virtual std::unique_ptr<EditorTemplateDef> Clone() const = 0;
    virtual bool IsOK() const { return true; }
    virtual int GetID() const { return -1; }  // within the level; -1 of what needs none
    FIELDS()
};

// Begins the settings of one kind of object. Each registers itself in its .cpp file: REGISTER_TEMPLATE_DEF(WaterDef).
template <class Definition, class Base = EditorTemplateDef>
struct EditorTemplateDefOf : Base {
    std::unique_ptr<EditorTemplateDef> Clone() const override {
        return std::make_unique<Definition>(static_cast<const Definition&>(*this));
    }
};

// What makes a placed object do something. It comes after the pieces, so that it finds those that belong to it.
class EditorSelectableTemplate : public Component {
public:
    virtual bool Takes(const EditorTemplateDef& definition) const { return true; }  // a file may name any
    void SetPiecesManager(PiecesManager& piecesManager) { _piecesManager = &piecesManager; }
    void Init(const EditorTemplateDef& definition) {
        _definition = &definition;
        OnInit();
    }
    void DeInit() {
        OnDeInit();
        _definition = nullptr;
    }

protected:
    virtual void OnInit() {}
    virtual void OnDeInit() {}

    const EditorTemplateDef* _definition = nullptr;
    PiecesManager* _piecesManager = nullptr;
};

// One with settings of its own class.
template <class Definition>
class EditorSelectableTemplateOf : public EditorSelectableTemplate {
public:
    bool Takes(const EditorTemplateDef& definition) const override {
        return dynamic_cast<const Definition*>(&definition);
    }

protected:
    const Definition& Def() const { return static_cast<const Definition&>(*_definition); }  // from OnInit to OnDeInit
};
