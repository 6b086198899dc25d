#pragma once
#include <memory>
#include <string>

class DuelsOpponentData;
class GameData;

// Whom the player plays against.
class IDuelsOpponent {
public:
    virtual ~IDuelsOpponent() = default;

    virtual std::shared_ptr<DuelsOpponentData> Init(int turnTime) = 0;
    virtual void FindOpponent(int playerWinStreak, const std::string& playerAvatar, int winTurnsMin, int winTurnsMax,
                              int responseTurnTimeMin, int responseTurnTimeMax) = 0;
    virtual DuelsOpponentData& GetData() const = 0;

    virtual bool IsOpponentTurnResponseExpired() const = 0;
    virtual bool IsOpponentTurnExpired() const = 0;
    virtual bool CanWonTurn() const = 0;
    virtual int GetChallengeIndex() const = 0;
    virtual void PassTurnHours(int hours) = 0;  // given in seconds, below 0 for time that passes
};

// One who is only played: with a face and a name drawn by chance, he takes some hours for each turn, and after a number
// of them has had enough.
class FakeDuelsOpponent : public IDuelsOpponent {
public:
    explicit FakeDuelsOpponent(const GameData& gameData) : _gameData(gameData) {}

    std::shared_ptr<DuelsOpponentData> Init(int turnTime) override;
    void FindOpponent(int playerWinStreak, const std::string& playerAvatar, int winTurnsMin, int winTurnsMax,
                      int responseTurnTimeMin, int responseTurnTimeMax) override;
    DuelsOpponentData& GetData() const override { return *_data; }

    bool IsOpponentTurnResponseExpired() const override;
    bool IsOpponentTurnExpired() const override;
    bool CanWonTurn() const override;
    int GetChallengeIndex() const override;
    void PassTurnHours(int hours) override;

private:
    const GameData& _gameData;
    std::shared_ptr<DuelsOpponentData> _data;
};
