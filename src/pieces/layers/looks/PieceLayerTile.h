#pragma once
#include "engine/animation/Animator.h"
#include "engine/render/drawables/MeshRenderer.h"

// One tile of a patch that grows over the board.
class PieceLayerTile : public Component {
public:
    ::MeshRenderer* Renderer() const { return _renderer.Get(); }
    ::Animator* Animator() const { return _animator.Get(); }

    FIELDS(_renderer, _animator)

protected:
    Link<::MeshRenderer> _renderer;
    Link<::Animator> _animator;
};
