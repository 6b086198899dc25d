#pragma once

enum class LevelLabelingType : int;
enum class RvType : int;

// What depends on the group that the player is in.
class ABTestUtils {
public:
    static LevelLabelingType GetCurrentLevelLabeling(bool previousLevel);  // or of the level about to be played
    static LevelLabelingType GetLevelLabeling(int level);
    static bool IsRvAvailable(RvType type);
};
