#pragma once
// What waiters, chefs and those who do both have in common: each stands in the registry of its kind, and at a
// step of a job.
#include "restaurant/floor/registries.h"
#include "restaurant/people/worker.h"

template <class Self, HumanType type, auto& kind, class JobData>
class Role : public Worker {
  public:
    JobData Job;

    using Worker::Set;
    void Set(const InitHumanData& init = {}) override {
        Data.Type = type;
        Worker::Set(init);
        kind.Add(Data.Identity, static_cast<Self*>(this));
    }
    void Free() override {
        SetJob({});
        Worker::Free();
    }

  protected:
    void OnDisable() override {
        kind.Remove(Data.Identity);
        Worker::OnDisable();
    }
    // Whoever has a job is not free for another.
    void SetJob(JobData job) {
        Job = job;
        SetWorkStatus(WorkerStatus::None);
    }
};
