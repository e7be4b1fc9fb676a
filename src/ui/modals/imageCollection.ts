import { createContext, useContext } from 'react';

/** The app-wide viewer of pictures and videos. */
export interface ImageCollectionModal {
  setImageCollectionModalProps(props: object): void;
  imageCollectionModalProps: object;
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
