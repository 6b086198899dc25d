/*
 * Gives pictures, particles and renderers the look of a label by loading assets named after their
 * normal ones. Each OnShow takes a new request number, applies the normal look at once if that is
 * the label, and otherwise stores a load handle and leaves the rest to LoadVariant. The handles
 * stay with the labeling until OnRemove clears them.
 */
#include "presentation/labeling/LabelingsByName.h"

#include "engine/particles/ParticleSystem.h"
#include "engine/ui/graphics/Picture.h"

namespace {
constexpr std::string_view kNormal = "Normal";

// Hands over the variant of an asset when it is there, or none if it doesn't exist.
template <class T, class Apply>
Task<> LoadVariant(LoadHandle<T> handle, std::function<bool()> isWanted, Apply apply) {
    // The coroutine holds its own copies of the parameters, so the list that the handle came from
    // may grow or be cleared during the wait. An invalid handle gives null without waiting.
    T* variant = handle.IsValid() ? co_await handle.Wait() : nullptr;
    // Asked after the wait, because another label may have been shown in the meantime.
    if (isWanted()) apply(variant);
}

template <class T>
LoadHandle<T> StartVariant(const T& asset, std::string_view label) {
    const std::string name = fmt::format("{}_{}", asset.AssetPath(), label);
    // A variant that doesn't exist yields an empty handle, and so no load is started for it.
    return Assets::Exists(name) ? LoadHandle<T>::Start(name) : LoadHandle<T>();
}
}  // namespace

// A target without its normal look ends the list.
void ChangeSpriteByTagNameLevelLabeling::OnShow(std::string_view label) {
    // Counts for the normal label too, or a variant still loading could later replace the normal
    // look.
    const int request = Begin();
    for (const auto& target : _changeSpriteByLevelType) {
        const ChangeByTagSprite* base = FindLabeled(target._changeSprites, kNormal);
        if (!base || !base->_sprite) return;
        if (label == kNormal) {
            target._image->sprite = base->_sprite;
            target._image->color = base->_color;
            target._image->SetEnabled(true);
            continue;
        }
        // Hidden while loading, so that the former look isn't seen under the new label. The
        // callback shows it again, with or without a variant.
        target._image->SetEnabled(false);
        _spriteHandles.push_back(StartVariant(*base->_sprite, label));
        LoadVariant(_spriteHandles.back(), IsNewest(request), [image = Ref(*target._image)](Sprite* variant) {
            if (!image) return;
            if (variant) image->sprite = variant;
            image->SetEnabled(true);
        });
    }
}

void ChangeFXSpriteByTagNameLevelLabeling::OnShow(std::string_view label) {
    const int request = Begin();
    for (const auto& target : _changeFxSpriteByLevelType) {
        const ChangeFXSpriteByTag* base = FindLabeled(target._changeSprites, kNormal);
        if (!base || !base->_sprite) return;
        // Serves both ways: called directly with null for the normal label, or by LoadVariant when
        // the load is done. A missing variant falls back to the normal sprite.
        const auto show = [particles = Ref(*target._particleSystem), normal = base->_sprite](Sprite* variant) {
            if (!particles) return;
            auto& sprites = particles->settings.sprites;
            // Only the first sprite is exchanged, so an empty list needs a place for it.
            if (sprites.empty()) sprites.emplace_back();
            sprites.front() = variant ? variant : normal.Get();
        };
        if (label == kNormal) {
            show(nullptr);
            continue;
        }
        _spriteHandles.push_back(StartVariant(*base->_sprite, label));
        LoadVariant(_spriteHandles.back(), IsNewest(request), show);
    }
}

void ChangeMaterialByTagLevelLabeling::OnShow(std::string_view label) {
    const int request = Begin();
    for (const auto& target : _changeMaterialByLevelType) {
        const ChangeMaterialByTag* base = FindLabeled(target._changeMaterial, kNormal);
        // Unlike in the two above, a target without a normal look is passed over and those after
        // it still change.
        if (!base || base->materialses.empty()) continue;
        const auto show = [renderer = Ref(*target._render), normal = base->materialses.front()](Material* variant) {
            if (renderer) renderer->SetSharedMaterial(variant ? variant : normal.Get());
        };
        if (label == kNormal) {
            show(nullptr);
            continue;
        }
        _materialHandles.push_back(StartVariant(*base->materialses.front(), label));
        LoadVariant(_materialHandles.back(), IsNewest(request), show);
    }
}
