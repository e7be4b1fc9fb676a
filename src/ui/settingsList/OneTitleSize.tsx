import { createContext, type ReactNode, use, useId, useLayoutEffect, useRef, useState } from 'react';

import { useTextScale } from '@/config/theme/windowSize';

import { largest } from '../wholeWords';

export const leastTitleScale = 1.3; // who needs large letters sees that these are, though a very long word breaks

interface Shared {
  scale: number;
  tell(list: string, scale: number | undefined): void;
}

const Titles = createContext<Shared | undefined>(undefined);

/** Around the lists of a page: large letters grow alike in all of them, as far as the longest word of any allows. */
export function OneTitleSize({ children }: { children: ReactNode }) {
  const scales = useRef(new Map<string, number>());
  const [scale, setScale] = useState(largest);
  const [tell] = useState(() => (list: string, own: number | undefined) => {
    if (own === undefined) scales.current.delete(list);
    else scales.current.set(list, own);
    setScale(Math.min(largest, ...scales.current.values()));
  });
  return <Titles value={{ scale, tell }}>{children}</Titles>;
}

/** How far titles grow of which `own` would leave the words whole; without it they do as the others of the page. */
export function useTitleScale(own = largest): number {
  const list = useId();
  const { scale = own, tell } = use(Titles) ?? {};
  const isLimited = useTextScale() > leastTitleScale;
  useLayoutEffect(() => {
    if (!isLimited) return undefined; // all rows would be drawn anew, and look the same
    tell?.(list, own);
    return () => tell?.(list, undefined);
  }, [tell, list, own, isLimited]);
  return Math.min(scale, own);
}
