import { useEffect, useRef, useState } from 'react';

import { isEmptyObject } from '@/common/records';
import { asHtml } from '@/common/storedText';
import { useAppStore } from '@/store/hooks';
import { baseOf, noteCorrection } from '@/store/ownCorrections';

import { isOvertaken, withText } from './chooseText';

type Texts = Readonly<Record<string, string>>;

interface Versions {
  mine: string;
  begunOn: string;
  newest: string;
}

interface Correction<N> {
  ask(): PromiseLike<N>; // for what the site has now
  textsOf(newest: N): Texts;
  begunOn: Texts;
  mine: Texts; // those that the member has changed
  isPlain?: boolean; // else HTML
  holdsMore?: boolean; // than texts: what others have changed is wanted, too
  send(newest?: N): void;
  /** The member has been asked, and may go on writing. */
  goOnWith(texts: Texts, newest: N): void;
}

/** Nothing when nobody else has changed it. */
async function chooseHtml({ mine, begunOn, newest }: Versions): Promise<string | undefined> {
  if (!isOvertaken(mine, begunOn, newest)) return undefined;
  const chosen = await withText({ text: mine, begunOn, wasOnItsWay: false }, newest);
  return chosen?.text ?? newest;
}

async function choosePlain({ mine, begunOn, newest }: Versions): Promise<string | undefined> {
  const html = { mine: asHtml(mine), begunOn: asHtml(begunOn), newest: asHtml(newest) };
  const chosen = await chooseHtml(html);
  if (chosen === undefined) return undefined;
  if (chosen === html.mine) return mine;
  return chosen === html.newest ? newest : `${newest}\n${mine}`;
}

/**
 * For forms with a longer text among their fields: before it goes out the site is asked whether others, or the member's
 * other phone, have changed the same text since the form opened.
 */
export function useUnlessNewer() {
  const [isChecking, setChecking] = useState(false); // as good as sending
  const isBusy = useRef(false);
  const isHere = useRef(true);
  const { getState } = useAppStore();
  useEffect(() => {
    isHere.current = true;
    return () => {
      isHere.current = false;
    };
  }, []);

  async function check<N>({ ask, textsOf, begunOn, mine, isPlain, ...rest }: Correction<N>) {
    if (isBusy.current) return;
    isBusy.current = true;
    setChecking(true);
    const newest = await Promise.resolve(ask()).catch(() => undefined); // what is wrong, the sending tells
    isBusy.current = false;
    if (!isHere.current) return;
    setChecking(false);
    const sendMine = () => {
      for (const [name, text] of Object.entries(mine)) noteCorrection(getState(), begunOn[name] ?? '', text);
      rest.send(newest);
    };
    if (newest === undefined) return sendMine();
    const now = textsOf(newest);
    const chosen: Record<string, string> = {};
    for (const [name, text] of Object.entries(mine)) {
      const newestText = now[name] ?? '';
      const base = baseOf(getState(), begunOn[name], newestText) ?? '';
      const versions = { mine: text, begunOn: base, newest: newestText };
      const answer = await (isPlain ? choosePlain : chooseHtml)(versions);
      if (answer !== undefined) chosen[name] = answer;
    }
    if (isEmptyObject(chosen)) sendMine();
    else rest.goOnWith({ ...mine, ...chosen }, newest);
  }
  return {
    isChecking,
    sendUnlessNewer<N>(correction: Correction<N>) {
      if (isEmptyObject(correction.mine) && !correction.holdsMore) correction.send();
      else void check(correction);
    },
  };
}
