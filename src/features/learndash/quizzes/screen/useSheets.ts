import { useRef } from 'react';

import type { SheetHandle } from '@/ui/sheets/BottomSheet';

/** What comes up over the questions: the verdict on an answer, and how far the member is. */
export function useSheets() {
  const feedback = useRef<SheetHandle>(null);
  const summary = useRef<SheetHandle>(null);
  const finalSummary = useRef<SheetHandle>(null); // hands in
  return {
    feedback,
    summary,
    finalSummary,
    close() {
      for (const sheet of [feedback, summary, finalSummary]) sheet.current?.close();
    },
  };
}
