import { files } from '.';
import { folderOf, pathOfUri } from './paths';

const appFolder = () => `${folderOf(files.documents)}/`;

/**
 * Of a file that the phone has made of something picked: its place in the app's folder, which gets another name with each
 * update on iPhones. Nothing for the member's own file, which some pickers hand over as it is.
 */
export function placeOfCopy(uri: string): string | undefined {
  const path = pathOfUri(uri).replace(/^\/private(?=\/var\/)/, ''); // two names of one folder
  if (path.startsWith(appFolder())) return path.slice(appFolder().length);
  return path.includes('/Android/data/') ? path : undefined;
}

export const removeCopy = (place: string): Promise<void> =>
  files.remove(place.startsWith('/') ? place : appFolder() + place);
