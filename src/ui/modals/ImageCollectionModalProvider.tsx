import { type ComponentType, type ReactNode, useCallback, useEffect, useMemo, useState } from 'react';

import { LayerBoundary } from '@/navigation/ScreenBoundary';
import { loadLateReducers } from '@/store/lateReducers';

import { useSessionEnd } from '../sharedHooks/useSessionEnd';
import {
  type ImageCollectionModal,
  ImageCollectionModalContext,
  ImageCollectionOpenerProvider,
  type ImageCollectionProps,
  useImageCollectionModal,
} from './imageCollection';

type Viewer = ComponentType<{ onGone(): void }>;
let loadViewer: (() => Promise<Viewer>) | undefined;

/** The media feature brings the viewer. Its code comes with the first press, or some time after the start. */
export const registerImageCollectionModal = (load: () => Promise<Viewer>) => {
  loadViewer = async () => (await Promise.all([load(), loadLateReducers()]))[0];
};

const noProps: ImageCollectionProps = {};

/** Lets every screen show its pictures over the whole app. */
export function ImageCollectionModalProvider({ children }: { children?: ReactNode }) {
  const [imageCollectionModalProps, setImageCollectionModalProps] = useState(noProps);
  const [isVisible, setVisible] = useState(false);
  const controls = useMemo<ImageCollectionModal>(
    () => ({
      setImageCollectionModalProps,
      imageCollectionModalProps,
      isVisible,
      open: () => setVisible(true),
      close() {
        setVisible(false);
        setImageCollectionModalProps(noProps);
      },
    }),
    [imageCollectionModalProps, isVisible],
  );
  useSessionEnd(controls.close);
  const openWith = useCallback((props: ImageCollectionProps) => {
    setImageCollectionModalProps(props);
    setVisible(true);
  }, []);
  return (
    <ImageCollectionModalContext value={controls}>
      <ImageCollectionOpenerProvider value={openWith}>{children}</ImageCollectionOpenerProvider>
    </ImageCollectionModalContext>
  );
}

const restOfStart = 5000; // ms in which the first screen has the connection to itself

/** Where the viewer is drawn: it stays until it has slid away. */
export function ImageCollectionModalConsumer() {
  const { isVisible, close } = useImageCollectionModal();
  const [Loaded, setLoaded] = useState<Viewer>();
  const [isDrawn, setDrawn] = useState(false);
  if (isVisible && !isDrawn) setDrawn(true);

  useEffect(() => {
    if (Loaded || !loadViewer) return undefined;
    const load = () =>
      loadViewer?.().then(
        viewer => setLoaded(() => viewer),
        () => isVisible && close(), // without a connection: the next press tries again
      );
    const timer = setTimeout(load, isVisible ? 0 : restOfStart);
    return () => clearTimeout(timer);
  }, [Loaded, isVisible, close]);

  if (!isDrawn || !Loaded) return null;
  return (
    <LayerBoundary>
      <Loaded onGone={() => setDrawn(false)} />
    </LayerBoundary>
  );
}
