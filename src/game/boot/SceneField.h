#pragma once
#include <string>

#include "engine/data/Fields.h"

// A scene that was chosen where a component is authored.
class SceneField {
public:
    const std::string& SceneName() const { return m_SceneName; }
    const std::string& ScenePath() const { return m_ScenePath; }
    operator const std::string&() const { return m_SceneName; }

    FIELDS(m_SceneName, m_ScenePath)

private:
    std::string m_SceneName, m_ScenePath;
};
