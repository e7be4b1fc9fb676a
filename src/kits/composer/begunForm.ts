import { useRef, useState } from 'react';

import { useLeaveGuard } from '@/kits/forms/useLeaveGuard';
import { useAppStore } from '@/store/hooks';
import { createUnsent, useKeptOnLeaving } from '@/ui/sharedHooks/createUnsent';

import type { Privacy } from './target/ActivityPrivacySelect';
import { initialPrivacyOf } from './target/initialPrivacy';

interface Begun {
  text: string;
  privacy?: string; // only what the member picked
}

const useUnsent = createUnsent<Begun>({ name: 'new files', lasting: begun => begun });

/** A name or a few words for what is put into the member's files, and for whose eyes. `place` tells forms apart. */
export function useBegunForm(place: string) {
  const unsent = useUnsent(place);
  const { getState } = useAppStore();
  const [{ text, privacy }, setBegun] = useState<Begun>(() => unsent.read() ?? { text: '' });
  const [leftPrivacy] = useState<Privacy | undefined>(() =>
    privacy ? initialPrivacyOf(getState(), { editingActivity: { privacy } }) : undefined,
  );
  return {
    text,
    privacy,
    leftPrivacy,
    unsent,
    setText: (next: string) => setBegun(before => ({ ...before, text: next })),
    setPrivacy: (next: string) => setBegun(before => ({ ...before, privacy: next })),
  };
}

export type BegunForm = ReturnType<typeof useBegunForm>;

/** Asks before the form is given up, and keeps its words when the app or the session ends. `isSent`: on its way. */
export function useKeptForm({ text, privacy, unsent }: BegunForm, isSent: boolean, holdsMore = false) {
  const isGivenUp = useRef(false);
  const isBegun = !isSent && (text.trim() !== '' || holdsMore);
  useLeaveGuard(isBegun, 'composer', () => {
    isGivenUp.current = true;
  });
  useKeptOnLeaving(unsent, () => (isBegun && !isGivenUp.current ? { text, privacy } : undefined));
}
