import { motion } from '@/platform/motion';
import { createBusyCounter } from '@/platform/motion/busy';
import type { Unsubscribe } from '@/platform/types';

/** Lists that have nothing to show before their first page comes. */
export const firstPages = createBusyCounter();

const frames = 50; // ms in which the rows are drawn

/**
 * For what nobody is looking for yet, such as the counts of a filter: it runs once the screen stands still and shows its
 * rows, which would otherwise wait behind it.
 */
export function afterFirstPages(task: () => void): Unsubscribe {
  let isOff = false;
  const unlessOff = (next: () => void) => () => {
    if (!isOff) next();
  };
  const afterRows = unlessOff(() => setTimeout(unlessOff(task), frames));
  motion.afterInteractions(unlessOff(() => firstPages.afterInteractions(afterRows)));
  return () => {
    isOff = true;
  };
}
