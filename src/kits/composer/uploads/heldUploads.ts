import type { Id } from '@/common/records';

/** What the open composers show, each as it is now. */
const composers = new Set<() => readonly (Id | undefined)[]>();

export function holdUploads(read: () => readonly (Id | undefined)[]): () => void {
  composers.add(read);
  return () => {
    composers.delete(read);
  };
}

/** A screen that was opened over a composer, and is left first, must not take the composer's files off the site. */
export const isHeld = (id: Id | undefined): boolean => [...composers].some(read => read().includes(id));

/** Whether an open composer shows these, and nothing else. */
export const areHeld = (ids: readonly string[]): boolean =>
  [...composers].some(read => read().length === ids.length && read().every(id => ids.includes(String(id))));
