/*
 * Unpacks a zip from memory into a map of names and contents, or gives an error and an empty map.
 * CheckList judges the names and claimed sizes of all entries before ReadFile unpacks the first
 * one. ReadFile then holds each claimed size against what really comes out.
 */
#include "engine/data/Zip.h"
#include "engine/Log.h"
#include "engine/data/Files.h"
#include <zip.h>

static constexpr zip_uint64_t MOST = 256 << 20; // bytes of all unpacked files

static Result CheckList(zip_t* zip) {
    zip_int64_t count = zip_get_num_entries(zip, 0);
    if (count == 0) return Result::Failed("there is nothing in it");
    zip_uint64_t room = MOST;
    for (zip_int64_t i = 0; i < count; i++) {
        zip_stat_t entry;
        constexpr zip_uint64_t NEEDED = ZIP_STAT_NAME | ZIP_STAT_SIZE;
        if (zip_stat_index(zip, zip_uint64_t(i), 0, &entry) != 0 || (entry.valid & NEEDED) != NEEDED)
            return Result::Failed("its list of files is broken");
        if (!Files::StaysInside(entry.name)) return Result::Failed(Join("\"", entry.name, "\" leads out of its folder"));
        // Subtracting from the room left can't overflow as a sum could: after an entry of 200 MiB
        // only 56 MiB are left, so one of 100 MiB fails.
        if (entry.size > room) return Result::Failed("it would fill the memory");
        room -= entry.size;
    }
    return {};
}

static Result ReadFile(zip_t* zip, zip_uint64_t number, ZipFiles& files) {
    zip_stat_t entry;
    zip_stat_index(zip, number, 0, &entry);
    std::string name = entry.name;
    if (name.ends_with('/')) return {}; // a folder
    auto [place, isNew] = files.try_emplace(name);
    if (!isNew) return Result::Failed(Join("it has \"", name, "\" twice"));

    // Read in parts: the size that the zip claims may be false, and must not take memory.
    std::string& bytes = place->second;
    zip_file_t* file = zip_fopen_index(zip, number, 0);
    zip_int64_t count = file ? 1 : -1; // bytes of the last part; 0: the end; below 0: an error
    char part[1 << 16];
    // At exactly the claimed size one more read must give 0 to prove the end. An entry that holds
    // more is stopped at most one part of 64 KiB beyond its claim.
    while (count > 0 && bytes.size() <= entry.size) {
        count = zip_fread(file, part, sizeof part);
        if (count > 0) bytes.append(part, std::size_t(count));
    }
    if (file) zip_fclose(file);
    return count == 0 && bytes.size() == entry.size ? Result() : Result::Failed(Join("\"", name, "\" in it is broken"));
}

Result ReadZip(std::string_view bytes, ZipFiles& files) {
    files.clear();
    zip_error_t error;
    zip_error_init(&error);
    // The 0 leaves the bytes in the caller's hands: libzip reads from them directly, so they must
    // last until zip_discard.
    zip_source_t* source = zip_source_buffer_create(bytes.data(), bytes.size(), 0, &error);
    zip_t* zip = source ? zip_open_from_source(source, ZIP_RDONLY | ZIP_CHECKCONS, &error) : nullptr;
    Result result = zip ? CheckList(zip) : Result::Failed(Join("it is no whole zip: ", zip_error_strerror(&error)));
    zip_error_fini(&error);
    for (zip_int64_t i = 0; result && i < zip_get_num_entries(zip, 0); i++) result = ReadFile(zip, zip_uint64_t(i), files);
    // An opened zip owns the source and frees it; after a failed opening it has to be freed here.
    if (zip)
        zip_discard(zip);
    else if (source)
        zip_source_free(source);
    if (!result) files.clear();
    return result;
}
