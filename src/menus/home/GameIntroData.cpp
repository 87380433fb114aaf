/*
 * Names the fields by which the list of intro videos is read from its asset.
 */
#include "menus/home/GameIntroData.h"
#include "engine/data/RecordAsset.h"

void GameIntroData::Describe(Fields& fields) { fields(FIELD(url))(FIELD(startTime))(FIELD(endTime)); }
void GameIntroDataConfig::Describe(Fields& fields) { fields(FIELD(listGameIntroData)); }

ASSET(GameIntroDataConfig, ReadRecord<GameIntroDataConfig>);
