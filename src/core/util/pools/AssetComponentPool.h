#pragma once
#include "core/util/pools/ComponentPool.h"
#include "engine/assets/Template.h"

// The same for a template that is loaded when the first copy is needed, and let go with Release.
template <class T>
class AssetComponentPool : public ComponentPool<T> {
public:
    AssetComponentPool(AssetReference<::Template> assetTemplate, SceneObject* deactivatedParent, bool usePool)
        : ComponentPool<T>(deactivatedParent, usePool), _assetTemplate(std::move(assetTemplate)) {}

    void Init(int preloadCount) { this->Preload(preloadCount); }

    void LoadAsset() {
        const ::Template* loaded = _assetTemplate.Load();
        if (!loaded) return;
        this->_template = loaded->Original().template GetComponent<T>();
        _onAssetLoaded.Emit();
    }
    void UnloadAsset() { this->_template = nullptr; }

    // Destroys those in use; the ones that wait go with the object under which they wait.
    void Release() {
        for (const Ref<T>& instance : std::exchange(this->_usedInstances, {}))
            if (instance) this->DestroyInstance(*instance);
        UnloadAsset();
    }

    const T* Template() const { return this->_template; }  // none until it is loaded
    Subject<>& OnAssetLoaded() { return _onAssetLoaded; }

    SceneObject* DeactivatedParent() const { return this->_deactivatedParent; }

private:
    const T& GetTemplate() override {
        if (!this->_template) LoadAsset();
        if (this->_template) return *this->_template;
        throw std::runtime_error(fmt::format("there is no {} in \"{}\"", TypeName<T>(), _assetTemplate.name));
    }

    AssetReference<::Template> _assetTemplate;
    Subject<> _onAssetLoaded;
};
