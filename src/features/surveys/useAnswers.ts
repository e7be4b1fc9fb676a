/*
 * Holds the entries of one open survey and keeps them outside the component when it closes. On
 * opening, kept entries are taken up unless they were sent without an error, and defaults fill the
 * gaps. On leaving, the hook compares the entries by identity with the untouched and the sent ones
 * to decide what is worth keeping, so entries must be replaced and never changed in place.
 */
import { useRef, useState } from 'react';

import type { SurveyRecord } from '@/records/account';
import { useAppStore } from '@/store/hooks';
import type { RootState } from '@/store/state';
import { createUnsent, useKeptOnLeaving } from '@/ui/sharedHooks/createUnsent';

import { type Entries, fillDefaults, type MemberData } from './answers';

interface Left {
  entries: Entries;
  wasSent: boolean; // the form closed before the site's word came, or right after
}

const useUnsent = createUnsent<Left>({
  name: 'surveys',
  // With `wasSent` off, `unsentOf` gives the entries back whatever the store says about a request.
  lasting: ({ entries }) => ({ entries, wasSent: false }),
});

/** The site has them, whether the form is still open or not. */
export const forgetAnswers = (state: RootState, id: number) => useUnsent.get(state, String(id)).forget();

const knownOfMember = ({ auth, user }: RootState): MemberData => ({
  displayName: auth.user?.user_display_name,
  email: auth.user?.user_email,
  firstName: user.userObject?.name,
  login: user.userObject?.user_login,
});

/**
 * Entries sent earlier come back only when the store holds an error. While the request is still
 * under way they stay away too.
 */
const unsentOf = (left: Left | undefined, { survey }: RootState): Entries | undefined =>
  left?.wasSent && !survey.entries.error ? undefined : left?.entries;

/** What the member answers. Whoever closes the form by mistake finds it again. */
export function useAnswers(id: number, form: SurveyRecord) {
  const { getState } = useAppStore();
  const place = useUnsent(String(id));
  const fill = (entries: Entries, keepsAnswers: boolean) =>
    fillDefaults(form, entries, knownOfMember(getState()), keepsAnswers);
  const [unsent] = useState(() => unsentOf(place.read(), getState()));
  const [entries, setEntries] = useState(() => fill(unsent ?? { form_id: id }, true));
  // Entries taken up again count as touched from the start, so closing once more without a change
  // still keeps them.
  const [untouched, setUntouched] = useState(unsent ? undefined : entries);
  const sent = useRef<Entries>(undefined);
  useKeptOnLeaving(place, () => {
    // A change after sending makes a new object, so the newer answers are kept even if the sent
    // ones arrived.
    const wasSent = entries === sent.current;
    const { isLoading, error } = getState().survey.entries;
    const hasArrived = wasSent && !isLoading && !error;
    return entries === untouched || hasArrived ? undefined : { entries, wasSent };
  });
  return {
    entries,
    answer: (key: string | number, value: string | undefined) =>
      setEntries(before => ({ ...before, [key]: value })),
    markSent() {
      sent.current = entries;
    },
    beginAnew() {
      const next = fill(entries, false);
      setEntries(next);
      setUntouched(next);
    },
  };
}
