/*
 * Lists by name the fields with which content sets up an event: its times, steps and beats, its
 * note and its mapping data.
 */
#include "stage/NoteEventItem.h"

void NoteEventItem::Describe(Fields& fields) {
    fields(FIELD(name))(FIELD(eventType))(FIELD(onTrigger))(FIELD(delayTime))(FIELD(noteID))(FIELD(noteTag))(FIELD(eventName))(
        FIELD(mustHitSection))(FIELD(ignoreGenerateNote))(FIELD(triggerType))(FIELD(mappingEventData1))(FIELD(mappingEventData2))(
        FIELD(mappingEventData3))(FIELD(mappingEventData2List))(FIELD(startTimes))(FIELD(curSteps))(FIELD(curBeats));
}
