/*
 * Reads a score line by line into a ScoreText. The first line with words gives the kind; after it,
 * a keyword opens a player, pattern, section or order, and any other line is a row of the open
 * block or, with none open, a setting. The reader remembers the open block and row between lines,
 * so the order of lines matters. Bars, chords and numbers are parsed by the functions of Steps,
 * whose errors get their line number here.
 */
#include "bake/score/ScoreText.h"
#include "bake/score/synth/Instrument.h"
#include <algorithm>
#include <istream>

namespace score {

namespace {
using Words = std::vector<std::string_view>;

// Reads the lines of a score. Those with a keyword are about the whole; others are rows of the pattern or section above.
class Reader {
public:
    ScoreText text;

    void Read(std::istream& file) {
        std::string content;
        while (std::getline(file, content)) {
            line++;
            std::string_view row = content;
            // Without a comment find gives npos, and substr then keeps the whole line.
            row = row.substr(0, row.find("//"));
            try {
                ReadLine(row, SplitWords(row));
            } catch (const std::runtime_error& error) {
                // The functions below throw plain texts and know no lines; this is the one place
                // that adds the current line.
                throw ScoreError(line, error.what());
            }
        }
        if (!hasKind) throw ScoreError(1, EXPECTED_KIND);
        if (text.sections.empty()) throw ScoreError(line, "no music; expected a section");
        // Without an order the sections are played once each, as they stand in the file. The map
        // couldn't tell this, as it sorts by name.
        if (text.order.uses.empty()) text.order.uses = sectionsInFile;
    }

private:
    static constexpr const char* EXPECTED_KIND = "expected \"sound\", \"voice\", \"loop\", \"song\" or \"parts\" first";
    int line = 0;
    bool hasKind = false, isInSection = false;
    // Points into the maps of text, whose elements stay in place when others are added. Null means
    // that no block is open.
    Block* block = nullptr;
    // The row to which a line of bars or words belongs; null until the open block gets its first
    // row.
    Row* row = nullptr;
    std::vector<Row::Use> sectionsInFile;

    [[noreturn]] static void Fail(const std::string& what) { throw std::runtime_error(what); }

    static std::string Quoted(std::string_view word) { return "\"" + std::string(word) + "\""; }

    void ReadLine(std::string_view content, const Words& words) {
        if (words.empty()) return;
        std::string_view key = words[0];
        if (!hasKind) return ReadKind(key);
        if (key == "player") return ReadPlayer(words);
        if (key == "pattern" || key == "section") return ReadHead(words);
        if (key == "order") {
            text.order.line = line;
            text.order.uses = ReadUses(words);
            // Closes the block, so that lines after the order are read as settings again.
            block = nullptr;
        } else if (block) {
            ReadRow(content, words);
        } else {
            ReadSetting(words);
        }
    }

    void ReadKind(std::string_view key) {
        static const std::string_view KINDS[] = {"sound", "voice", "loop", "song", "parts"};
        auto kind = std::ranges::find(KINDS, key);
        if (kind == std::end(KINDS)) Fail(EXPECTED_KIND);
        // The list has the same order as Music::Kind, so the index is the enum's value: "loop" is
        // 2. Changing one means changing the other.
        text.music.kind = Music::Kind(kind - KINDS);
        text.music.tempo.Set(0, 120);
        hasKind = true;
    }

    void ReadSetting(const Words& words) {
        std::string_view value = words.size() == 2 ? words[1] : "";
        if (words[0] == "tempo") {
            // Drops the 120 set by ReadKind, or an earlier tempo line, so that one starting tempo
            // remains.
            text.music.tempo.changes.clear();
            text.music.tempo.Set(0, ReadNumber(value, 20, 400));
        } else if (words[0] == "beats") {
            // ReadBars uses this number at once, so it has to be set before the bars it is meant
            // for; bars already read keep their places.
            text.music.beatsPerBar = int(ReadNumber(value, 1, 12));
        } else if (words[0] == "swing") {
            // Written in percent and kept as a fraction: 50 becomes 0.5.
            text.music.tempo.swing = ReadNumber(value, 0, 60) / 100;
        } else if (words[0] == "ease") {
            text.music.ease = ReadNumber(value, 1, 9);
        } else {
            Fail("unexpected " + Quoted(words[0]) + "; expected tempo, beats, swing, ease, player, pattern, section or order");
        }
    }

    void ReadPlayer(const Words& words) {
        // Keyword, name and instrument make three words and each pair adds two, so a right line
        // has an odd number.
        if (words.size() < 3 || words.size() % 2 == 0) Fail("expected player NAME INSTRUMENT, and pairs like level -3");
        Player player;
        player.name = words[1];
        // Just the address is kept, so the instrument has to outlive the music.
        player.instrument = &FindInstrument(words[2]);
        for (std::size_t i = 3; i < words.size(); i += 2) {
            std::string_view key = words[i], value = words[i + 1];
            if (key == "level")
                player.level = ReadNumber(value, -60, 20);
            else if (key == "pan")
                player.pan = ReadNumber(value, -100, 100);
            else if (key == "room")
                player.room = ReadNumber(value, 0, 100);
            else if (key == "echo")
                player.echo = ReadNumber(value, 0, 100);
            else if (key == "duck")
                player.duck = ReadNumber(value, 0, 100);
            else if (key == "octave")
                player.octave = int(ReadNumber(value, -4, 4));
            else
                Fail("unexpected " + Quoted(key) + "; expected level, pan, room, echo, duck or octave");
        }
        text.music.players.push_back(std::move(player));
        block = nullptr;
    }

    void ReadHead(const Words& words) {
        isInSection = words[0] == "section";
        auto& blocks = isInSection ? text.sections : text.patterns;
        bool isVariation = words.size() == 4 && words[2] == "from";
        if (words.size() != 2 && !isVariation) Fail("expected " + std::string(words[0]) + " NAME, or NAME from OTHER");
        std::string name(words[1]);
        // Patterns and sections have separate maps, so a pattern may share its name with a
        // section.
        if (blocks.contains(name))
            Fail("a second " + std::string(words[0]) + " called " + Quoted(name) + "; expected another name");
        Block made;
        if (isVariation) {
            auto other = blocks.find(std::string(words[3]));
            if (other == blocks.end())
                Fail("unknown " + std::string(words[0]) + " " + Quoted(words[3]) + "; expected one from above");
            // A variation starts as a full copy, with rows, levels, bars and transposition; its
            // own lines then replace single entries. Later changes don't reach back to the other
            // block.
            made = other->second;
        }
        made.line = line;
        block = &(blocks[name] = std::move(made));
        // The old row belongs to the block before; without this, a line starting with | would add
        // its bars there.
        row = nullptr;
        if (isInSection) sectionsInFile.push_back({name, 1});
    }

    void ReadRow(std::string_view content, const Words& words) {
        std::string_view key = words[0];
        if (key == "words") return ReadSyllables(words);
        // These words are special in sections alone; in a pattern they would be names of rows.
        if (isInSection && (key == "bars" || key == "up")) {
            int& value = key == "bars" ? block->bars : block->up;
            value = int(ReadNumber(words.size() == 2 ? words[1] : "", key == "bars" ? 1 : -12, key == "bars" ? 999 : 12));
            return;
        }
        if (isInSection && key == "level") return ReadLevels(words);
        // A line that starts with | carries on the row above, so two lines of four bars make one
        // row of eight. With no row yet, it starts the nameless row of a pattern.
        bool goesOn = key[0] == '|' && row;
        std::string name = key[0] == '|' ? "" : std::string(key);
        if (isInSection && !row && name.empty())
            Fail("bars without a name; expected a player, chords, tempo or loud before them");
        if (!goesOn) {
            // Starts from an empty row even if the name exists, so a variation replaces the copied
            // row instead of adding to it.
            row = &(block->rows[name] = Row());
            row->line = line;
            rowName = name;
        }
        std::size_t bars = content.find('|');
        if (bars != content.npos)
            ReadBars(content.substr(bars + 1));
        else if (isInSection && name != "chords" && name != "tempo" && name != "loud")
            row->uses = ReadUses(words);
        else
            Fail("expected bars, like | x... |");
    }

    void ReadLevels(const Words& words) {
        if (words.size() < 3 || words.size() % 2 == 0) Fail("expected pairs of a player and his decibels, like level fox 2");
        // Players that aren't named keep the level copied from the other section.
        for (std::size_t i = 1; i < words.size(); i += 2)
            block->levels[std::string(words[i])] = ReadNumber(words[i + 1], -30, 12);
    }

    std::string rowName;

    void ReadBars(std::string_view content) {
        int beats = text.music.beatsPerBar;
        for (std::size_t end; (end = content.find('|')) != content.npos; content.remove_prefix(end + 1)) {
            std::string_view bar = content.substr(0, end);
            auto steps = isInSection && rowName == "chords"  ? ReadChords(bar, beats)
                         : isInSection && rowName == "tempo" ? ReadValues(bar, beats, 20, 400)
                         : isInSection && rowName == "loud"  ? ReadValues(bar, beats, 5, 150)
                                                             : ReadNotes(bar, beats);
            for (Step& step : steps) {
                // Steps count from the start of their bar, so the bars before are added: with 4
                // beats, the third bar begins at 8.
                step.beat += row->bars * beats;
                row->steps.push_back(std::move(step));
            }
            // Counts bars without steps too, as they still take up time.
            row->bars++;
        }
        // Each bar is cut off at its closing |, so words that remain here belong to an unfinished
        // one.
        if (!SplitWords(content).empty()) Fail("a bar without its end; expected | after " + Quoted(content));
    }

    std::vector<Row::Use> ReadUses(const Words& words) {
        std::vector<Row::Use> uses;
        for (std::size_t i = 1; i < words.size(); i++) {
            std::size_t star = words[i].find('*');
            // "verse*2" gives verse, played 2 times; without a star, substr keeps the whole word
            // and it is played once.
            uses.push_back({std::string(words[i].substr(0, star)), 1});
            if (star != words[i].npos) uses.back().times = int(ReadNumber(words[i].substr(star + 1), 1, 999));
        }
        if (uses.empty()) Fail("nothing after " + Quoted(words[0]) + "; expected names, or bars like | x... |");
        return uses;
    }

    void ReadSyllables(const Words& words) {
        static constexpr std::string_view VOWELS = "aeiou", CONSONANTS = "bdghklmnprstwy";
        if (!row) Fail("words without notes above them");
        // A second line of words for the same row replaces the first.
        row->words.clear();
        for (std::string_view word : Words(words.begin() + 1, words.end())) {
            Syllable syllable;
            std::string_view rest = word;
            // SplitWords gives no empty words, so there is a first letter. It may be the last one
            // too, which is why the check below tests for an empty rest.
            if (CONSONANTS.find(rest[0]) != rest.npos) {
                syllable.consonant = rest[0];
                rest.remove_prefix(1);
            }
            bool isSung = !rest.empty() && rest.size() <= 2 && rest.find_first_not_of(VOWELS) == rest.npos;
            if (!isSung)
                Fail("can't sing " + Quoted(word) + "; expected one consonant of " + std::string(CONSONANTS) +
                     " or none, and one or two vowels");
            // One vowel serves as both: "ba" has a and a, "wai" has a and i.
            syllable.vowel = rest.front();
            syllable.ending = rest.back();
            row->words.push_back(syllable);
        }
    }
};
} // namespace

ScoreText ReadScoreText(std::istream& file) {
    Reader reader;
    reader.Read(file);
    // A member of a local object isn't moved by itself; without std::move the whole score would be
    // copied.
    return std::move(reader.text);
}

} // namespace score
