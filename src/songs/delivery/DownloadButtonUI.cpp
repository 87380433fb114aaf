/*
 * Registers the component and describes iconLoading as its field.
 */
#include "songs/delivery/DownloadButtonUI.h"

COMPONENT(DownloadButtonUI, Component);

void DownloadButtonUI::Describe(Fields& fields) { fields(FIELD(iconLoading)); }
