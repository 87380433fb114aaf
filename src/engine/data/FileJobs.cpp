/*
 * Wraps the blocking Read and Write of the data folder in jobs for the worker, which leave the
 * outcome in the job that the caller holds.
 */
#include "engine/data/Files.h"

static std::shared_ptr<Files::FileJob> InBackground(std::function<Result(std::string& bytes)> work) {
    auto job = std::make_shared<Files::FileJob>();
    // The task shares ownership of the job, so `job->result` stays valid even if the caller drops
    // its pointer.
    Worker::Add(job, [job, work = std::move(work)] { job->result = work(job->bytes); });
    return job;
}

std::shared_ptr<Files::FileJob> Files::ReadInBackground(const std::string& name) {
    return InBackground([name](std::string& bytes) { return Read(name, bytes); });
}

std::shared_ptr<Files::FileJob> Files::WriteInBackground(const std::string& name, std::string bytes) {
    return InBackground([name, bytes = std::move(bytes)](std::string&) { return Write(name, bytes); });
}
