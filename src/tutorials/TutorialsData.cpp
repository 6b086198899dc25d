#include "tutorials/TutorialsData.h"

Subject<bool>& TutorialsData::OnTutorialsChanged() {
    static Subject<bool> subject;
    return subject;
}

bool TutorialsData::IsFinishedTutorial(std::string_view id) const {
    return std::ranges::find(_finishedTutorials, id) != _finishedTutorials.end();
}

bool TutorialsData::AddTutorial(std::string_view id) {
    if (IsFinishedTutorial(id)) return false;
    _finishedTutorials.emplace_back(id);
    return true;
}

bool TutorialsData::RemoveTutorial(std::string_view id) { return std::erase(_finishedTutorials, id) > 0; }

bool TutorialsData::AddFinishedTutorial(std::string_view id) {
    const bool isNew = AddTutorial(id);
    if (isNew) SetInternalDirty();
    return isNew;
}

bool TutorialsData::AddFinishedTutorial(const std::vector<std::string>& ids) {
    bool isAnyNew = false;
    for (const std::string& id : ids) isAnyNew |= AddTutorial(id);
    if (isAnyNew) SetInternalDirty();
    return isAnyNew;
}

void TutorialsData::SetInternalDirty() {
    OnTutorialsChanged().Emit(true);
    SetDirty();
}
