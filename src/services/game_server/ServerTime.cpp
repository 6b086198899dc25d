#include "services/game_server/ServerTime.h"

#include "core/time/GameTime.h"
#include "engine/assets/Assets.h"
#include "engine/assets/Web.h"
#include "services/game_server/NakamaServer.h"

REGISTER_ASSET(ServerTime);

namespace {
bool IsPlausible(std::int64_t unixSeconds) {
    constexpr std::int64_t kYear10000 = 253'402'300'800;
    return unixSeconds > 0 && unixSeconds < kYear10000;
}
}  // namespace

void ServerTime::OnNakamaStarted() {
    constexpr double kUntilItIsGivenUp = 30;  // in a bad network two requests in a row may run into their time-outs
    IsTimeSynced.Set(false);
    GameTime::ResetTime();
    if (Web::IsReachable()) GameTime::AwaitServer(kUntilItIsGivenUp);
    _check = nakama->isUserAuthenticated.Subscribe([this](bool isAuthenticated) {
        if (!isAuthenticated) return;
        Sync();
        _check.End();
    });
}

Task<> ServerTime::Sync() {
    constexpr double kPauseWithoutAnswer = 15;
    for (; !IsTimeSynced.Get(); co_await RealSeconds(kPauseWithoutAnswer)) {
        const double start = Clock::RealSinceStart();
        try {
            const json::value answer =
                co_await nakama->Request(&NakamaClient::Call, std::string("server_time"), json::value(json::object()));
            const json::value* seconds = FindMember(answer, "seconds");
            if (!seconds || !seconds->is_int64() || !IsPlausible(seconds->get_int64())) continue;
            const double now = Clock::RealSinceStart(), onTheWay = (now - start) / 2;
            GameTime::UpdateTime(GameTime::UnixEpoch + TimeSpan::FromSeconds(double(seconds->get_int64()) + onTheWay),
                                 now);
            GameTime::RememberServerTime();
            IsTimeSynced.Set(true);
            co_return;
        } catch (const NakamaError& error) {
            NakamaLog::Problem("The clock isn't set: ", error);
        }
    }
}
