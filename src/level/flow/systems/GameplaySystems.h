#pragma once
#include "core/services/BreadcrumbsLogger.h"
#include "engine/base/TypeName.h"
#include "level/flow/systems/GamePlaySystem.h"

// The gameplay systems of a level, called in the order in which they were added.
class GameplaySystems {
public:
    template <class System, class... Arguments>
    System& Add(Arguments&&... arguments) {
        BreadcrumbsLogger::Log("GamePlaySystem::Constructor - Constructing " + TypeName<System>());
        auto system = std::make_unique<System>(std::forward<Arguments>(arguments)...);
        System& added = *system;
        _gameplaySystems.push_back(std::move(system));
        return added;
    }

    void Init();
    void Update();
    void FixedUpdate();
    void OnLevelWon();
    void OnTurnDone();
    void OnBoardTransitionStart();
    void OnBoardTransitionEnd();
    void Destroy();

    template <class T>
    std::vector<T*> GetAllObjectsWithComponent() const {
        std::vector<T*> found;
        for (const auto& system : _gameplaySystems)
            if (T* one = dynamic_cast<T*>(system.get())) found.push_back(one);
        return found;
    }

private:
    std::vector<std::unique_ptr<GamePlaySystem>> _gameplaySystems;
};
