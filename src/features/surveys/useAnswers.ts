import { useEffect, useRef, useState } from 'react';

import type { SurveyRecord } from '@/api/records/account';
import { useEffectEvent } from '@/platform/useEffectEvent';
import { useAppStore } from '@/store/hooks';
import type { RootState } from '@/store/state';
import { createUnsent } from '@/ui/sharedHooks/createUnsent';

import { type Entries, fillDefaults, type MemberData } from './answers';

interface Left {
  entries: Entries;
  wasSent: boolean; // the form closed before the site's word came, or right after
}

const useUnsent = createUnsent<Left>();

const memberOf = ({ auth, user }: RootState): MemberData => ({
  displayName: auth.user?.user_display_name,
  email: auth.user?.user_email,
  firstName: user.userObject?.name,
  login: user.userObject?.user_login,
});

const unsentOf = (left: Left | undefined, { survey }: RootState): Entries | undefined =>
  left?.wasSent && !survey.entries.error ? undefined : left?.entries;

/** What the member answers. Whoever closes the form by mistake finds it again. */
export function useAnswers(id: number, form: SurveyRecord) {
  const { getState } = useAppStore();
  const { read, keep, forget } = useUnsent(String(id));
  const fill = (entries: Entries, keepsAnswers: boolean) =>
    fillDefaults(form, entries, memberOf(getState()), keepsAnswers);
  const [unsent] = useState(() => unsentOf(read(), getState()));
  const [entries, setEntries] = useState(() => fill(unsent ?? { form_id: id }, true));
  const [untouched, setUntouched] = useState(unsent ? undefined : entries);
  const sent = useRef<Entries>(undefined);
  const leave = useEffectEvent(() => {
    if (entries === untouched) forget();
    else keep({ entries, wasSent: entries === sent.current });
  });
  useEffect(() => () => leave(), []);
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
