#pragma once
#include <functional>
#include <string_view>

class Sprite;

// The player's own picture on his social network: one more face to choose. It is kept in a file, so that it is there
// without the network too.
class UiFBUtils {
public:
    static constexpr std::string_view kFBAvatar = "FBImage1";
    using Callback = std::function<void(Sprite& picture)>;

    static void UpdateFBUserImage(Callback callback = {});  // fetches it; the callback is told when there is one
    static void RemoveFBUserImage();
    static Sprite* LoadFBTexture();  // none when it was never fetched
    static void OnLoginFinished(bool isLinked);
};
