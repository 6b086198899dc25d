#pragma once
#include "tutorials/observers/PlainObservers.h"

class BoosterBarController;
class Piece;

// The player brings the aimed booster over the piece that the tutorial has chosen, which lies above the darkened board.
class BoosterTutorialWaitOverPieceActionObserver : public TutorialActionObserver {
public:
    FIELDS_OF(TutorialActionObserver, _uiTemplate)

    // --- for the steps that follow: the piece lifted from the board, and laid back
    static constexpr const char* TutorialBooster = "TutorialBooster";
    static Piece* FindPiece(const TutorialActionDefinition& definition);
    static void Lift(Piece& piece);
    static void LayBack(const Ref<Piece>& piece);

protected:
    void OnActionStarted() override;
    void OnActionCancelled() override;
    void OnDisable() override;

private:
    void ShowPointer(const LevelsBasedGameplay& gameplay);
    void HidePointer();
    void OnPieceHighlighted();

    AssetReference<Template> _uiTemplate;  // points at the piece
    Ref<SceneObject> _activeUITemplate;
    Ref<Piece> _piece;
    Vec3 _piece2dPosition{0};
    BoosterBarController* _boosterBarController = nullptr;
};

// The player lets the booster strike.
class BoosterTutorialWaitHitButtonClicked : public TutorialActionObserverCreateUiTemplateUntilButtonClicked {
public:
    FIELDS_OF(TutorialActionObserverCreateUiTemplateUntilButtonClicked)

protected:
    void OnActionStarted() override;
    void OnActionCancelled() override;
    void ButtonClicked() override;
    void OnDisable() override;

private:
    void AimAgain();

    Ref<Piece> _piece;
};
