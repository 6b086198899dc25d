#pragma once
#include <vector>

#include "core/persistence/PersistentBaseData.h"
#include "engine/streams/Subject.h"

// The tutorials that the player has finished, in their order.
class TutorialsData : public PersistentBaseData {
public:
    static Subject<bool>& OnTutorialsChanged();  // one was added

    const std::vector<std::string>& FinishedTutorials() const { return _finishedTutorials; }
    bool IsFinishedTutorial(std::string_view id) const;

    // Whether anything was added or removed. These two leave it to the caller to have it saved.
    bool AddTutorial(std::string_view id);
    bool RemoveTutorial(std::string_view id);

    bool AddFinishedTutorial(std::string_view id);
    bool AddFinishedTutorial(const std::vector<std::string>& ids);
    void SetInternalDirty();

    void InternalReset() override { _finishedTutorials.clear(); }

    FIELDS(_finishedTutorials)

private:
    std::vector<std::string> _finishedTutorials;
};
