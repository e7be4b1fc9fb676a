import { createContext, useContext } from 'react';

import type { ScreenNavigation } from '@/navigation/types';
import type { MediaRecord } from '@/records/media';

/** A photo or video as lists and posts hold it: the picture of an article has no id, a forum's no file data. */
export type ShownMedia = Omit<Partial<MediaRecord>, 'attachment_data'> & {
  attachment_data?: MediaRecord['attachment_data'] | string;
  thumbnail?: string;
  large?: string;
  mime_type?: string;
  ext?: string;
  vid_ids_fake?: string;
};

/** What is shown, and what the member may do with it. */
export interface ImageCollectionProps {
  images?: readonly ShownMedia[];
  initialPage?: number;
  mediaType?: 'video' | 'photo' | 'image'; // else each record tells its own
  onPageChanged?(page: { index: number; image: ShownMedia; images: readonly ShownMedia[] }): void;
  showPageIndicator?: boolean;
  isActivityComponentEnabled?: boolean; // descriptions and comments
  disableFooter?: boolean;
  isMoveButtonEnabled?: boolean;
  showActionButtons?: boolean; // false: reporting is all that is offered
  parentActivityId?: number;
  navigation?: ScreenNavigation; // of the screen below: names and links lead on from there
}

/** The app-wide viewer of pictures and videos. */
export interface ImageCollectionModal {
  setImageCollectionModalProps(props: ImageCollectionProps): void;
  imageCollectionModalProps: ImageCollectionProps;
  isVisible: boolean;
  open(): void;
  close(): void;
}

const nothing = () => undefined;

export const ImageCollectionModalContext = createContext<ImageCollectionModal>({
  setImageCollectionModalProps: nothing,
  imageCollectionModalProps: {},
  isVisible: false,
  open: nothing,
  close: nothing,
});

export const useImageCollectionModal = () => useContext(ImageCollectionModalContext);

const ImageCollectionOpenerContext = createContext<(props: ImageCollectionProps) => void>(nothing);
export const ImageCollectionOpenerProvider = ImageCollectionOpenerContext.Provider;

/** For rows of lists: what only opens the viewer isn't drawn anew when it opens. */
export const useOpenImageCollection = () => useContext(ImageCollectionOpenerContext);
