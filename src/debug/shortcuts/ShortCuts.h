#pragma once
#include <map>
#include <memory>

#include "debug/shortcuts/ShortCut.h"
#include "engine/scene/SceneObject.h"

namespace DebugPanels {

// All shortcuts of a debug build, and the keys that run them. Where several have the same keys, each press runs the
// next of them; LeftAlt + K is not K.
class ShortCuts : public Component {
public:
    using List = std::vector<std::unique_ptr<ShortCut>>;

    static const List& ShortCutsList();  // empty in the build that players get

    // The first of that kind.
    template <class Kind>
    static Kind* GetShortCut() {
        for (const auto& shortCut : ShortCutsList())
            if (auto* wanted = dynamic_cast<Kind*>(shortCut.get())) return wanted;
        return nullptr;
    }
    template <class Kind>
    static void ApplyShortCuts() {
        if (Kind* shortCut = GetShortCut<Kind>()) shortCut->ForceShortCut();
    }

    static std::string Info();  // what there is, a line each

protected:
    void Start() override;
    void Update() override;
    void OnDestroy() override { _instance = nullptr; }

private:
    void CreateShortCuts();
    template <class Kind, class... Details>
    void Add(ShortCut::Keys keys, Details&&... details) {
        _shortCutsList.push_back(std::make_unique<Kind>(std::move(keys), std::forward<Details>(details)...));
    }
    template <class Layer>
    void AddCreatePieceShortCut(const char* key, const char* pieceName, int health = 0);
    ShortCut* FindPressed();

    static inline ShortCuts* _instance = nullptr;
    List _shortCutsList;
    std::map<std::string, std::size_t> _turns;  // presses of a combination
};

}  // namespace DebugPanels
