#pragma once
#include "engine/Log.h"
#include "engine/data/Files.h"
#include "engine/data/Json.h"

// Keeps records in files of their own, for lists that grow, like the best play of each song. The previous version of a file is
// kept as well, and is read if the newest one is damaged.
class BinaryFileStore {
public:
    template <class T> static std::optional<T> Load(const std::string& name) {
        T record;
        for (const char* ending : {NEWEST, PREVIOUS})
            if (Read(name + ending, record)) return record;
        return {};
    }
    template <class T> static bool Save(const T& record, const std::string& name) {
        std::string newest = name + NEWEST;
        T last;
        bool isReadable = Read(newest, last); // a damaged file must not replace the previous one
        if (isReadable) CheckResult(newest, Files::Rename(newest, name + PREVIOUS));
        return CheckResult(newest, Files::Write(newest, ToJson(record)));
    }

private:
    static constexpr char NEWEST[] = ".dat", PREVIOUS[] = ".dat.bak";

    template <class T> static bool Read(const std::string& file, T& record) {
        std::string text;
        return Files::Exists(file) && CheckResult(file, Files::Read(file, text)) && CheckResult(file, FromJson(text, record));
    }
    static bool CheckResult(const std::string& file, const Result& result) { // logs an error
        if (!result) LogError(file, ": ", result.error);
        return bool(result);
    }
};
