export { AddNewGroupPhoto, AddNewProfilePhoto } from './AddNewPhoto';
export { CreateNewAlbum } from './CreateNewAlbum';
export { CreateNewPhotosScreen, CreateNewVideosScreen } from './CreateNewPhotos';
