/*
 * Splits an amount among copies of an icon and sends them to a target one after another. Each icon
 * in the air has an entry in _icons, which also holds the Swarm that it shares with the others of
 * the same Send. Arrive removes the entry and counts the swarm down, while End drops all entries
 * at once and calls the onAll callbacks still due.
 */
#include "economy/rewards/flights/EarnedFlights.h"

#include "core/services/ServiceLocator.h"
#include "engine/base/Random.h"
#include "engine/ui/Interface.h"
#include "engine/ui/graphics/Picture.h"
#include "presentation/audio/HapticManager.h"
#include "presentation/audio/SoundIds.h"
#include "presentation/audio/SoundsSystem.h"
#include "presentation/tweens/PlaceTweens.h"

void EarnedFlights::Send(int amount, const Way& way, std::function<void()> onEach, std::function<void()> onAll) {
    if (amount <= 0) {
        if (onAll) onAll();
        return;
    }
    SoundsSystem::Play(SoundIds::CoinAppear);
    const auto swarm = std::make_shared<Swarm>(Swarm{0, std::move(onEach), std::move(onAll)});
    // Adding one keeps the number of icons within mostIcons, which must not be 0. For 25 and at
    // most 10 the share is 3: eight icons carry 3 and the ninth carries the 1 that is left.
    const int share = amount / way.mostIcons + 1;
    for (int left = amount; left > 0; left -= share) {
        FlyingToTargetUIElement& element = MakeIcon(std::min(share, left), way);
        const Vec3 start =
            Vec3(Interface::ScreenToPoint(way.from, way.target), 0) + Random::InsideUnitSphere() * way.spread;
        // Listed before it flies, because Arrive ignores an icon that it can't find here.
        _icons.push_back({element, swarm});
        // The count of the swarm also serves as the icon's place in the queue: the first waits 0,
        // the second one delayBetween, the third two. The callback holds this, so the object must
        // stay where it is during the flights.
        element.FlyToTarget(start, Vec3(0), way.flyTime, float(swarm->left++) * way.delayBetween, 0,
                            [this, &element] { Arrive(element); });
    }
}

FlyingToTargetUIElement& EarnedFlights::MakeIcon(int amount, const Way& way) const {
    constexpr float kSlowest = 0.7f, kFastest = 1.3f;
    // A child of the target, which is why the flight ends at zero.
    auto& element = Instantiate(way.icon, &way.target.Owner());
    element.Owner().SetActive(true);
    element.Amount = amount;
    if (way.sprite && element.RewardImage()) element.RewardImage()->sprite = way.sprite;
    // Each icon spins at a pace of its own, so that the swarm doesn't turn in step.
    if (auto* spin = element.Owner().GetComponentWithin<MBTweens::MBTweenRotationEulers>())
        spin->durationScale = Random::Range(kSlowest, kFastest);
    return element;
}

int EarnedFlights::AmountInFlight() const {
    int amount = 0;
    for (const Icon& icon : _icons)
        if (icon.element) amount += icon.element->Amount;
    // Arrive erases an icon before it calls onEach, so a callback that asks here no longer finds
    // the amount that just landed.
    return amount;
}

void EarnedFlights::Arrive(const FlyingToTargetUIElement& element) {
    const auto icon = std::ranges::find_if(_icons, [&](const Icon& known) { return known.element == &element; });
    if (icon == _icons.end()) return;
    // Erasing the entry may drop the last other hold on the swarm, and the callbacks below may
    // change _icons, so the swarm is kept here.
    const std::shared_ptr<Swarm> swarm = icon->swarm;
    _icons.erase(icon);
    SoundsSystem::Play(SoundIds::CoinAdd);
    if (auto* haptics = ServiceLocator::GetService<HapticManager>())
        haptics->ApplyHaptic(HapticManager::HapticDuration::UICounter);
    if (swarm->onEach) swarm->onEach();
    if (--swarm->left == 0 && swarm->onAll) swarm->onAll();
}

void EarnedFlights::End() {
    std::vector<std::shared_ptr<Swarm>> ended;
    // The list is emptied first, so a callback that sends new icons starts with a fresh one.
    for (const Icon& icon : std::exchange(_icons, {})) {
        if (icon.element) icon.element->Owner().Destroy();
        // Send adds the icons of a swarm one behind the other, so comparing with the last swarm is
        // enough to list each once.
        if (ended.empty() || ended.back() != icon.swarm) ended.push_back(icon.swarm);
    }
    for (const auto& swarm : ended)
        if (const auto onAll = std::exchange(swarm->onAll, {})) onAll();
}
