import { createKeptText } from '@/kits/composer/editor/keptText';
import type { FilePart } from '@/platform/http/types';

/** Work that was begun and not handed in, by its assignment. */
export const keptWork = createKeptText<{ link: string; file: FilePart | undefined; begunOn: string }>(
  'assignments',
  { lasting: ({ file }) => ({ file }) },
);
