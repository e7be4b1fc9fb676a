import { useEffect, useRef, useState } from 'react';

import type { Id } from '@/common/records';
import { useLeaveGuard } from '@/kits/forms/useLeaveGuard';
import { useEffectEvent } from '@/platform/useEffectEvent';
import type { Audience } from '@/records/common';
import { useAppStore } from '@/store/hooks';
import { onArrival } from '@/store/sending/arrivals';
import { holdsSame } from '@/store/sending/matching';
import type { RootState } from '@/store/state';
import { createUnsent, useKeptOnLeaving } from '@/ui/sharedHooks/createUnsent';

import type { Privacy } from './target/ActivityPrivacySelect';
import { initialPrivacyOf } from './target/initialPrivacy';

interface Begun {
  text: string;
  privacy?: Audience; // none: the site decides
  files?: readonly string[]; // ids of those with which it went out
  isOnItsWay?: boolean; // since this start of the app
}

const useUnsent = createUnsent<Begun>({
  name: 'new files',
  lasting: begun => ({ ...begun, isOnItsWay: false }),
  inShort: begun => ({ ...begun, text: '' }), // the photos come back by themselves: not for other eyes
});

onArrival((arrived, ids) =>
  useUnsent.forgetWhere(({ text, files = [], isOnItsWay = false }) => {
    const isSame = files.length > 0 ? files.some(id => ids.includes(id)) : holdsSame(arrived, text);
    return isOnItsWay && isSame;
  }),
);

/** Files of the site that are known here: what went out when the app ended may be among them. */
type GetFiles = (state: RootState) => Iterable<{ attachment_id?: number }>;

/** The album or folder that it goes into. */
type GetHolder = (state: RootState) => { privacy?: Audience; group_id?: number } | undefined;

/**
 * A name or a few words for what is put into files of the member's own or of a group, and for whose eyes. `place` tells
 * forms apart.
 */
export function useBegunForm(
  place: string,
  getFiles: GetFiles = () => [],
  getHolder: GetHolder = () => undefined,
  givenGroup?: Id,
) {
  const unsent = useUnsent(place);
  const { getState } = useAppStore();
  const [{ left, hasArrived }] = useState(() => {
    const begun = unsent.read();
    const { files = [], isOnItsWay = false } = begun ?? {};
    const known = new Set(Array.from(getFiles(getState()), ({ attachment_id: id }) => String(id)));
    const isOver = isOnItsWay || (files.length > 0 && files.every(id => known.has(id)));
    return { left: isOver ? undefined : begun, hasArrived: isOver };
  });
  const [holder] = useState(() => getHolder(getState()));
  const groupId = Number(givenGroup) || holder?.group_id || undefined;
  // What goes into a private album or folder is as private unless the member says otherwise.
  const ofHolder = holder?.privacy === 'public' ? undefined : holder?.privacy;
  const [{ text, privacy }, setBegun] = useState<Begun>(() => ({
    text: left?.text ?? '',
    privacy: groupId ? undefined : (left?.privacy ?? ofHolder),
  }));
  const [firstPrivacy] = useState<Privacy | undefined>(() =>
    privacy ? initialPrivacyOf(getState(), { editingActivity: { privacy } }) : undefined,
  );
  return {
    text,
    groupId, // whose members see it: there nobody else can be chosen
    privacy,
    firstPrivacy, // none: the site's own
    hasArrived, // or is about to
    unsent,
    setText: (next: string) => setBegun(before => ({ ...before, text: next })),
    setPrivacy: (next: Audience) => setBegun(before => ({ ...before, privacy: next })),
  };
}

export type BegunForm = ReturnType<typeof useBegunForm>;

interface Sending {
  isSending: boolean; // it arrives without the page, too
  isDone: boolean;
  files?: readonly string[]; // ids
  holdsMore?: boolean;
}

/** Asks before the form is given up, and keeps its words when the app or the session ends, until the site has them. */
export function useKeptForm({ text, privacy, unsent }: BegunForm, sending: Sending) {
  const { isSending, isDone, files = [], holdsMore = false } = sending;
  const isGivenUp = useRef(false);
  const isBegun = !isDone && (text.trim() !== '' || holdsMore);
  useLeaveGuard(isBegun && !isSending, 'composer', () => {
    isGivenUp.current = true;
  });
  const read = (isCutOff = false) => {
    if (!isBegun || isGivenUp.current) return undefined;
    return isSending ? { text, privacy, files, isOnItsWay: !isCutOff } : { text, privacy };
  };
  useKeptOnLeaving(unsent, read);
  const secure = useEffectEvent(() => unsent.secure(read()));
  useEffect(() => secure(), [isSending, privacy]);
}
