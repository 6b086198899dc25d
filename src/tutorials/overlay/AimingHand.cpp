#include "tutorials/overlay/AimingHand.h"

#include "engine/animation/Ease.h"
#include "engine/scene/World.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Interface.h"
#include "level/flow/LevelsBasedGameplay.h"
#include "pieces/making/PiecesManager.h"
#include "presentation/camera/RigCameraController.h"
#include "shooter/launcher/Shooter.h"

REGISTER_COMPONENT(AimingHand);

namespace {
constexpr float kSlide = 0.9f, kLift = 1.25f, kLap = 1.9f;  // when each of them ends
constexpr float kWordsBelow = 1.45f, kHandBelow = 2.5f;     // the launcher

// A power-up before all others.
const Piece* FindEqual(const LevelsBasedGameplay& gameplay, const Piece& ball) {
    const Piece* found = nullptr;
    for (const Piece* piece : gameplay.PiecesManager().GameplayPieces()) {
        if (piece->PieceLogic().IsInShooter() || piece->Value() != ball.Value()) continue;
        if (piece->IsPowerUp()) return piece;
        if (!found && piece->IsBall()) found = piece;
    }
    return found;
}
}  // namespace

void AimingHand::OnEnable() { _time = kLap; }

void AimingHand::Update() {
    const auto* gameplay = World::FindFirst<LevelsBasedGameplay>();
    auto* group = Owner().GetComponent<CanvasGroup>();
    const bool isBoardShown = gameplay && RigCameraController::GetCamera();
    if (isBoardShown && words) words->anchoredPosition.y = OnCanvas(*gameplay, 0, kWordsBelow).y;
    if (!isBoardShown || !gameplay->Shooter().CanDoAction()) {
        group->alpha = 0;
        _time = kLap;
        return;
    }
    _time += Clock::Delta();
    if (_time >= kLap) {
        _time = 0;
        _from = PlaceOfLauncher(*gameplay);
        _to = PlaceOfTarget(*gameplay);
    }
    const float slide = Eased(Ease::InOutQuad, Clamp01(_time / kSlide));
    const float lift = Clamp01((_time - kSlide) / (kLift - kSlide));
    RectTransform::Of(Owner()).anchoredPosition = OnCanvas(*gameplay, std::lerp(_from, _to, slide), kHandBelow);
    Owner().SetLocalScale(Vec3(1 + 0.25f * lift));
    group->alpha = std::min(Clamp01(_time / 0.15f), 1 - lift);
}

float AimingHand::PlaceOfLauncher(const LevelsBasedGameplay& gameplay) const {
    return gameplay.Shooter().CurrentPiecePosition().x;
}

// Where there is no such ball any place is as good; then it shows how far the launcher slides.
float AimingHand::PlaceOfTarget(const LevelsBasedGameplay& gameplay) const {
    constexpr float kAside = 2;
    const auto& loaded = gameplay.Shooter().CurrentPieces();
    const float from = PlaceOfLauncher(gameplay);
    const Piece* equal = loaded.empty() || !loaded.front() ? nullptr : FindEqual(gameplay, *loaded.front());
    if (equal) return equal->Owner().Position().x;
    return from > 0 ? from - kAside : from + kAside;
}

Vec2 AimingHand::OnCanvas(const LevelsBasedGameplay& gameplay, float x, float belowLauncher) const {
    const float y = gameplay.Shooter().Owner().Position().y - belowLauncher;
    const Vec3 onScreen = gameplay.CameraController().GetWorldToScreenPoint({x, y, 0});
    return Interface::ScreenToPoint(Vec2(onScreen), RectTransform::Of(*Owner().Parent()));
}
