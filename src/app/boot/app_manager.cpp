#include "app/boot/app_manager.h"

#include <map>

#include "platform/log.h"

namespace {
std::map<OnlineService, std::function<void()>>& Offers() {
    static std::map<OnlineService, std::function<void()>> offers;
    return offers;
}
}  // namespace

void AppManager::Offer(OnlineService place, std::function<void()> start) {
    Offers()[place] = std::move(start);
}

void AppManager::Init() {
    for (auto& [place, start] : Offers()) Log::Guard(start.target_type(), start);
}
