/*
 * Puts a downloaded picture into up to two images, shows or hides the object by the outcome and
 * then raises onLoaded.
 */
#include "core/net/ImageLoader.h"
#include "core/Singleton.h"
#include "core/net/ImageDownloader.h"
#include "engine/ui/Image.h"

COMPONENT(ImageLoader, Component);

// Runs the routines of all loaders, since a hidden object can't run its own.
class ImageLoading : public SceneSingleton<ImageLoading> {};

COMPONENT(ImageLoading, Component);

void ImageLoader::Describe(Fields& fields) { fields(FIELD(rawImage))(FIELD(image)); }

void ImageLoader::LoadFromUrl(const std::string& address, const std::string& file, int cachedHours) {
    // Otherwise an earlier, slower load could put its picture over the new one.
    loading.Stop();
    if (address.empty()) return object->SetActive(false);
    loading = ImageLoading::Instance()->StartRoutine(Load(address, file, std::max(cachedHours, 0)));
}

// The texts are taken by value because the routine goes on after LoadFromUrl has returned.
Routine ImageLoader::Load(std::string address, std::string file, int cachedHours) {
    Asset<Sprite> picture = co_await ImageDownloader::DownloadImageCor(address, file, cachedHours);
    if (picture && rawImage) rawImage->sprite = picture;
    if (picture && image) image->sprite = picture;
    object->SetActive(picture != nullptr);
    onLoaded.Raise();
}
