import { useEffect, useState } from 'react';

import { backKey } from '@/platform/backKey';
import { keyboard } from '@/platform/keyboard';
import type { AssignmentRecord } from '@/records/learndash';

/** The card of comments: about the page itself, or about a file that was handed in. */
export function useCommentsCard(isWanted: boolean, isActive: boolean) {
  const [subject, setSubject] = useState<'page' | AssignmentRecord | null>(isWanted ? 'page' : null);
  const isOpen = subject !== null;
  useEffect(() => {
    if (!isOpen || !isActive) return undefined;
    return backKey.subscribe(() => {
      setSubject(null);
      return true;
    });
  }, [isOpen, isActive]);
  const close = () => {
    keyboard.dismiss();
    setSubject(null);
  };
  return { subject, setSubject, close };
}
