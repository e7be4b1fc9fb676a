/*
 * Tells whether a scroll event lies within 20 units of the content's end.
 */
import type { Size } from '@/platform/types';

interface ScrollEvent {
  layoutMeasurement: Pick<Size, 'height'>;
  contentOffset: { y: number };
  contentSize: Pick<Size, 'height'>;
}

/**
 * With a height of 600 and content of 2000, it turns true at an offset of 1380. Content shorter
 * than the view is true at once.
 */
export const isScrollViewCloseToBottom = (event: ScrollEvent): boolean =>
  event.layoutMeasurement.height + event.contentOffset.y >= event.contentSize.height - 20;
