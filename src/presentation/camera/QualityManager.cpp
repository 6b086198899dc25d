/*
 * Sets the frame rate by physical memory, which is read once, when first asked for: 30 up to 2048
 * megabytes, else 60.
 */
#include "presentation/camera/QualityManager.h"

#include <unistd.h>

#include "engine/platform/Window.h"

REGISTER_COMPONENT(QualityManager);

bool& QualityManager::Decision() {
    constexpr std::int64_t kMegabyte = 1024 * 1024;
    static bool isLow = IsLow(std::int64_t(sysconf(_SC_PHYS_PAGES)) * sysconf(_SC_PAGE_SIZE) / kMegabyte);
    return isLow;
}

void QualityManager::Awake() { Window::SetFrameRate(LowPerformance() ? 30 : 60); }
