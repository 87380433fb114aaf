#include "menus/home/SetList.h"
#include "engine/Log.h"
#include "engine/Palette.h"
#include "engine/draw/Text.h"
#include "engine/ui/Image.h"

COMPONENT(SetListRow, CellView);
COMPONENT(SetList, Component, ListSource);

static constexpr const char* FIRST[] = {"Alley",     "Balcony",  "Bicycle",   "Bottle Cap", "Chimney",  "Corner Shop",
                                        "Drainpipe", "Elevator", "Escalator", "Fire Exit",  "Gutter",   "Kiosk",
                                        "Lantern",   "Manhole",  "Market",    "Midnight",   "Pavement", "Puddle",
                                        "Streetcar", "Subway",   "Sunday",    "Traffic",    "Umbrella", "Vending Machine"};
static constexpr const char* SECOND[] = {"Boogie", "Bounce", "Chorus",   "Confetti", "Encore", "Fanfare", "Groove",
                                         "Hustle", "Jam",    "Jingle",   "Lullaby",  "March",  "Medley",  "Parade",
                                         "Polka",  "Rumble", "Serenade", "Shuffle",  "Stomp",  "Tango",   "Waltz"};
static constexpr const char* COLOURS[] = {"coral", "amber", "teal", "violet"};
static constexpr int COUNT = std::size(FIRST) * std::size(SECOND);

void SetListRow::Describe(Fields& fields) { fields(FIELD(title))(FIELD(info))(FIELD(icon)); }

void SetList::Describe(Fields& fields) { fields(FIELD(list))(FIELD(row)); }
void SetList::Start() { list->SetSource(this); }
int SetList::CountCells(VirtualList&) { return COUNT; }
float SetList::CellSize(VirtualList&, int) { return row->object->size.y; }
CellView* SetList::CellAt(VirtualList& from, int index) {
    auto* cell = static_cast<SetListRow*>(from.Take(row));
    std::size_t number = std::size_t(index), first = number % std::size(FIRST); // each pair once, and neighbours differ in both
    cell->title->text = Join(FIRST[first], " ", SECOND[(number / std::size(FIRST) + number) % std::size(SECOND)]);
    cell->icon->colour = Palette::Get(COLOURS[number % std::size(COLOURS)]);
    cell->info->text = Join("No. ", index + 1);
    return cell;
}
