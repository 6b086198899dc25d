#include "services/game_server/screens/UiFBUtils.h"

#include "core/util/EngineExtensions.h"
#include "engine/assets/Files.h"
#include "engine/render/Texture.h"
#include "engine/tasks/Task.h"
#include "services/game_server/AuthProvider.h"

static std::filesystem::path File() { return Files::DataFolder() / UiFBUtils::kFBAvatar; }

// Screens may still show an older picture when a new one comes.
class FBPictures : public DataAsset {
public:
    static FBPictures& Get() { return *Assets::Get<FBPictures>("game_server/FBPictures"); }

    Sprite* Load() {
        if (_isRead) return _current;
        _isRead = true;
        const auto file = std::filesystem::exists(File()) ? Files::Read(File()) : std::nullopt;
        auto image = file ? Image::Decode(*file) : std::nullopt;
        if (!image) return _current = nullptr;
        _textures.push_back(std::make_unique<Texture>(std::move(*image)));
        _sprites.push_back(EngineExtensions::ToSprite(_textures.back().get()));
        _sprites.back()->SetAssetPath(std::string(UiFBUtils::kFBAvatar));
        return _current = _sprites.back().get();
    }
    void Forget() { _isRead = false; }

    FIELDS()

private:
    std::vector<std::unique_ptr<Texture>> _textures;
    std::vector<std::unique_ptr<Sprite>> _sprites;
    Sprite* _current = nullptr;
    bool _isRead = false;
};
REGISTER_ASSET(FBPictures);

namespace {
// The test login's face takes the way that the network's answer would.
Task<> Fetch(UiFBUtils::Callback callback) {
    co_await NextFrame();
    const Sprite* face = TestLogins::Find()->picture.Get();
    if (!face || !face->GetTexture().Pixels().WritePng(File())) co_return;
    FBPictures::Get().Forget();
    Sprite* picture = UiFBUtils::LoadFBTexture();
    if (picture && callback) callback(*picture);
}
}  // namespace

void UiFBUtils::UpdateFBUserImage(Callback callback) { Fetch(std::move(callback)); }

void UiFBUtils::RemoveFBUserImage() {
    std::error_code isGone;
    std::filesystem::remove(File(), isGone);
    FBPictures::Get().Forget();
}

Sprite* UiFBUtils::LoadFBTexture() { return FBPictures::Get().Load(); }

void UiFBUtils::OnLoginFinished(bool isLinked) {
    if (isLinked)
        UpdateFBUserImage();
    else
        RemoveFBUserImage();
}
