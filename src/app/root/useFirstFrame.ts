import { useLayoutEffect, useRef } from 'react';

import { motion } from '@/platform/motion';
import { beginFirstFrame } from '@/ui/AfterFirstFrame';

/** Until the first screen shows, what isn't needed for it waits: controls, and answers of the site. */
export function useFirstFrame(isDrawn: boolean) {
  const end = useRef<() => void>(undefined);
  useLayoutEffect(() => {
    const [showControls, endMotion] = [beginFirstFrame(), motion.begin()];
    end.current = () => {
      showControls();
      endMotion();
    };
    return () => end.current?.();
  }, []);
  // A later effect would show the controls only after all other rows, which take several times as long.
  useLayoutEffect(() => {
    if (!isDrawn) return undefined;
    const frame = requestAnimationFrame(() => setTimeout(() => end.current?.())); // after it is painted
    return () => cancelAnimationFrame(frame);
  }, [isDrawn]);
}
