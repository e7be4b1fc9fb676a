import type { Translate } from '@/common/text';
import type { PickedMedia } from '@/platform/picker/types';

interface MediaRequest {
  t: Translate;
  handleSelection(file: PickedMedia): void;
  uploadLimit?: number; // files
  maxSize?: number; // MB
  config: object; // of the phone's picker; wins over everything else
}

/** Gallery and camera with the checks and messages of the composer, which brings them. */
export interface MediaPickers {
  pickImage(request: MediaRequest & { type: 'photo' | 'video' | 'both' }): void;
  takePicture(request: MediaRequest & { mediaType: string }): void;
}

let pickers: MediaPickers | undefined;

export const provideMediaPickers = (given: MediaPickers) => {
  pickers = given;
};

export const getMediaPickers = () => pickers;
