#pragma once
#include <functional>
#include <memory>

#include "city/grid/Place.h"
#include "engine/base/Ref.h"
#include "engine/tasks/Task.h"

class City;
class CityController;

// The player places one building: tiles show where it may go, and a finger carries it there. It is in one state at a
// time, so a tap that comes too early or twice does nothing.
class BuildMode : public Object {
public:
    enum class States { Loading, Editing, Placing, Done };
    using Callback = std::function<void(IBuilding* placed)>;  // none: the city refused the spot

    BuildMode(CityController& controller, City& city, const BuildingDefinition& definition, bool isTutorial,
              Callback callback);
    ~BuildMode() override;

    // Whether there is any room for it.
    static bool HasSpace(const City& city, const BuildingDefinition& definition);

    Task<> InitBuild();
    void FinishBuild();  // places it where it is; the callback follows
    void StopBuild();    // takes it away again
    void Dispose();

    void ShowTiles();                          // for the first lesson, which hides them at first
    const Space* NextPlaceForTutorialArrow();  // where its hand leads the player

    States State() const { return _state; }
    bool NeedsToShowRv(const BuildingDefinition& definition) const;
    bool SpaceChanged() const { return spaceChanged; }

private:
    States _state = States::Loading;
    bool spaceChanged = false;
};
