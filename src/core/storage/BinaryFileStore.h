#pragma once
#include "engine/Log.h"
#include "engine/data/Files.h"
#include "engine/data/Json.h"

// Keeps records in files of their own: for lists that grow, like the best play of each song. The previous version of each file is
// kept as well, and is read if the newest is damaged.
class BinaryFileStore {
public:
    template <class T> static std::optional<T> Load(const std::string& name = "gamedata") {
        T record;
        for (const char* ending : {NEWEST, BEFORE})
            if (Read(name + ending, record)) return record;
        return {};
    }
    template <class T> static bool Save(const T& record, const std::string& name = "gamedata") {
        std::string newest = name + NEWEST;
        if (T last; Read(newest, last)) IsWell(newest, Files::Rename(newest, name + BEFORE));
        return IsWell(newest, Files::Write(newest, ToJson(record)));
    }

private:
    static constexpr char NEWEST[] = ".dat", BEFORE[] = ".dat.bak";

    template <class T> static bool Read(const std::string& file, T& record) {
        std::string text;
        return Files::Exists(file) && IsWell(file, Files::Read(file, text)) && IsWell(file, FromJson(text, record));
    }
    static bool IsWell(const std::string& file, const Result& result) {
        if (!result) LogError(file, ": ", result.error);
        return bool(result);
    }
};
