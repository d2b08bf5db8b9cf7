#include "app/services/date_time_service.h"

#include "app/services/servers.h"
#include "platform/devices/network_time.h"
#include "save/datasave_manager.h"

void DateTimeService::OnCreate() {
    if (!Servers::Get().Time.empty()) Routines::StartFor(this, Synchronize());
}

Routine DateTimeService::Synchronize() {
    while (true) {
        co_yield Seconds(3);
        auto answer =
            std::make_shared<std::future<std::optional<DateTime>>>(NtpDateTime::Ask(Servers::Get().Time));
        co_await Until{
            [answer] { return answer->wait_for(std::chrono::seconds(0)) == std::future_status::ready; }};
        const std::optional<DateTime> time = answer->get();
        if (!time) continue;
        Set(*time);
        // Times that were stored by a clock that ran ahead are set right, or the player would wait for them.
        if (DataManager::Save) DataManager::Save->FixClock();
        co_return;
    }
}
