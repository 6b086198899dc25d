#include "engine/assets/Template.h"

#include "engine/assets/TemplateReader.h"

REGISTER_ASSET_MAKER(Template, &Template::Make);

Template::Template() = default;
Template::~Template() = default;

std::unique_ptr<DataAsset> Template::Make(const std::string& name) {
    auto made = std::make_unique<Template>();
    made->_reader = std::make_unique<TemplateReader>(name);
    made->_original = made->_reader->BuildTree();
    if (!made->_original) return nullptr;
    return made;
}

void Template::ReadContents() {
    _reader->ReadFields();
    _reader.reset();
}

SceneObject& Template::Instantiate(SceneObject* parent, Keep keep) const {
    return ::Instantiate(*_original, parent, keep);
}
