import { useCallback, useEffect, useRef, useState } from 'react';

import { isEqual } from '@/common/records';
import { lifecycle } from '@/platform/lifecycle';

import { ModalBgState } from '../modals/modalBgState';
import type { SheetHandle } from '../sheets/BottomSheet';

export { useImageCollectionModal } from '../modals/imageCollection';
export { useOrientation } from './useOrientation';
export { useViewAsButtonHeight } from './useViewAsButtonHeight';

/** For customers' code. */
export function useAppState() {
  const [state, setState] = useState(lifecycle.state());
  useEffect(() => lifecycle.subscribe(setState), []);
  return [state] as const;
}

/** False while the component draws for the first time. For customers' code. */
export function useDidMount(): boolean {
  const [isMounted, setMounted] = useState(false);
  // oxlint-disable-next-line react/set-state-in-effect -- a second drawing is what callers ask for
  useEffect(() => setMounted(true), []);
  return isMounted;
}

/** The value of the drawing before this one. */
export function usePrevious<T>(value: T): T | undefined {
  const previous = useRef<T>(undefined);
  useEffect(() => {
    previous.current = value;
  });
  // oxlint-disable-next-line react/refs -- written after each drawing, so that this one reads the last
  return previous.current;
}

export function useModalBg() {
  const [cardModalBgState, setState] = useState<string>(ModalBgState.closed);
  const openCardModalBg = useCallback(() => setState(ModalBgState.open), []);
  const closeCardModalBg = useCallback(() => setState(ModalBgState.closed), []);
  return { cardModalBgState, openCardModalBg, closeCardModalBg };
}

export function useScrollableModal() {
  const modalRef = useRef<SheetHandle>(null);
  const openModal = useCallback(() => modalRef.current?.open(), []);
  const closeModal = useCallback(() => modalRef.current?.close(), []);
  return { modalRef, openModal, closeModal };
}

/** Calls back once a list shows another filter, or other choices within it. */
export function useListFiltersChanged(filter: unknown, activeSubFilters: unknown, onChange: () => void) {
  const last = useRef({ filter, activeSubFilters });
  useEffect(() => {
    if (isEqual(last.current, { filter, activeSubFilters })) return;
    last.current = { filter, activeSubFilters };
    onChange();
  });
}
