export { GlobalPhotosScreen, GlobalVideosScreen } from './GlobalMediaScreen';
export { GroupPhotos, GroupVideos, ProfilePhotos, ProfileVideos } from './OwnerMediaScreens';
