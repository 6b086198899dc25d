/*
 * Draws a made-up opponent and answers questions about him from the shared DuelsOpponentData. Init
 * has to come first, because it creates that data and the other methods use it unchecked.
 * FindOpponent then fills it in.
 */
#include "features/events/duels/DuelsOpponent.h"

#include "core/util/ListExtensions.h"
#include "engine/render/Sprite.h"
#include "features/events/duels/DuelsData.h"
#include "level/data/GameData.h"

std::shared_ptr<DuelsOpponentData> FakeDuelsOpponent::Init(int turnTime) {
    return _data = std::make_shared<DuelsOpponentData>(turnTime);
}

// Where there is no other face than the player's they look alike.
void FakeDuelsOpponent::FindOpponent(int, const std::string& playerAvatar, int winTurnsMin, int winTurnsMax,
                                     int responseTurnTimeMin, int responseTurnTimeMax) {
    // A copy, so that taking out the player's face leaves the game's own list whole.
    auto faces = _gameData.AvatarImages();
    std::erase_if(faces, [&](const auto& face) { return face->AssetName() == playerAvatar; });
    const Link<Sprite> face = ListExtensions::GetRandomObject(faces);
    const std::string name = _gameData.GetRandomOpponentName();
    // The number of turns is drawn here, once for the duel; the response times are handed on as a
    // range.
    _data->SetOpponent(name, face ? face->AssetName() : playerAvatar, Random::Range(winTurnsMin, winTurnsMax),
                       responseTurnTimeMin, responseTurnTimeMax);
}

bool FakeDuelsOpponent::IsOpponentTurnResponseExpired() const { return _data->IsOpponentTurnResponseExpired(); }
bool FakeDuelsOpponent::IsOpponentTurnExpired() const { return _data->IsTurnExpired(); }
bool FakeDuelsOpponent::CanWonTurn() const { return _data->CanWonTurn(); }
int FakeDuelsOpponent::GetChallengeIndex() const { return _data->OpponentChallengeIndex(); }
void FakeDuelsOpponent::PassTurnHours(int hours) { _data->PassSeconds(hours); }
