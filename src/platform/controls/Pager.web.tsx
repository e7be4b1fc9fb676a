import { Children, type CSSProperties, useEffect, useImperativeHandle, useLayoutEffect, useRef } from 'react';
import { View } from 'react-native';

import { Element } from '../Element.web';
import { languages } from '../languages';
import { useEffectEvent } from '../useEffectEvent';
import type { PagerProps } from './types';

const settled = 120; // ms without scrolling
const ways: Readonly<Record<string, number>> = { ArrowLeft: -1, ArrowRight: 1 };
const withOwnArrows = 'iframe, input, textarea, select, [role="tab"], [role="radio"]';

export function Pager(props: PagerProps) {
  const { ref, initialPage = 0, scrollEnabled = true, peek = 0, onPageSelected, style, children } = props;
  const frame = useRef<HTMLDivElement>(null);
  const current = useRef(initialPage);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  const pages = Children.toArray(children);

  const scroll = (index: number, behavior: ScrollBehavior) => {
    const page = frame.current?.children[index] as HTMLElement | undefined;
    if (page) frame.current?.scrollTo?.({ left: page.offsetLeft - peek, behavior });
  };
  /** The keys reach the page that shows, and none beside it. */
  const closeOthers = () => {
    if (peek > 0) return;
    [...(frame.current?.children ?? [])].forEach((page, at) => {
      (page as HTMLElement).inert = at !== current.current;
    });
  };
  useLayoutEffect(closeOthers);
  const select = (position: number) => {
    if (position === current.current || !pages[position]) return;
    const left = frame.current?.children[current.current];
    if (left?.contains(document.activeElement)) frame.current?.focus({ preventScroll: true });
    current.current = position;
    closeOthers();
    onPageSelected?.({ nativeEvent: { position } });
  };
  const turn = (index: number, behavior: ScrollBehavior) => {
    if (!pages[index]) return;
    scroll(index, behavior);
    select(index);
  };
  useImperativeHandle(ref, () => ({
    setPage: index => turn(index, 'smooth'),
    setPageWithoutAnimation: index => turn(index, 'instant'),
  }));
  useEffect(() => {
    if (initialPage > 0) scroll(initialPage, 'instant');
    return () => clearTimeout(timer.current);
    // oxlint-disable-next-line react/exhaustive-deps -- only the first page counts
  }, []);

  const pressArrow = useEffectEvent((event: KeyboardEvent) => {
    const way = ways[event.key];
    if (!way || !scrollEnabled || (event.target as HTMLElement).matches(withOwnArrows)) return;
    event.preventDefault();
    turn(current.current + (languages.isRTL() ? -way : way), 'smooth');
  });
  useEffect(() => {
    // In a window of its own the arrows turn the pages wherever the focus is.
    const area = frame.current?.closest<HTMLElement>('[role="dialog"]') ?? frame.current;
    const press = (event: KeyboardEvent) => pressArrow(event);
    area?.addEventListener('keydown', press);
    return () => area?.removeEventListener('keydown', press);
  }, []);

  // A turn over several pages passes the ones between: only where it ends counts.
  const settle = () => {
    const { scrollLeft, clientWidth } = frame.current ?? { scrollLeft: 0, clientWidth: 0 };
    const step = clientWidth - 2 * peek;
    if (step > 0) select(Math.round(Math.abs(scrollLeft) / step));
  };
  const onScroll = () => {
    clearTimeout(timer.current);
    timer.current = setTimeout(settle, settled);
  };

  return (
    <Element
      as="div"
      ref={frame}
      tabIndex={-1}
      onScroll={onScroll}
      style={[row, { overflowX: scrollEnabled ? 'auto' : 'hidden', paddingInline: peek }, style]}
    >
      {pages.map((page, at) => (
        <View key={at} style={pageBox}>
          {page}
        </View>
      ))}
    </Element>
  );
}

const row: CSSProperties = {
  display: 'flex',
  flexDirection: 'row',
  position: 'relative',
  boxSizing: 'border-box',
  overflowY: 'hidden',
  scrollSnapType: 'x mandatory',
  scrollbarWidth: 'none',
  outline: 'none',
};
const pageBox = { width: '100%', flexShrink: 0, scrollSnapAlign: 'center' } as const;
