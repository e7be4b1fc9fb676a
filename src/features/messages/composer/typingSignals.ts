import { useEffect, useRef, useState } from 'react';
import {
  asyncScheduler,
  delay,
  filter,
  map,
  merge,
  type Observable,
  startWith,
  Subject,
  switchMap,
  throttleTime,
} from 'rxjs';

import { holdsText } from '@/kits/composer/editor/html';
import { useRichText } from '@/kits/composer/editor/richText';
import { isLiveMessagingEnabled } from '@/kits/messages/featureStatus';
import { useAppDispatch, useAppSelector } from '@/store/hooks';

import { threadMessageTypingEnded, threadMessageTypingStarted } from '../data/liveActions';

const shownFor = 6000; // ms: the others see the line a second longer, so it doesn't flicker
const beginning = shownFor * 0.2;
const pause = (time: number) =>
  throttleTime<unknown>(time, asyncScheduler, { leading: true, trailing: true });

/**
 * When to tell the others that somebody types (true) or has stopped. Each change of the text says whether there is one
 * left.
 */
export function typingSignals(changes: Observable<boolean>): Observable<boolean> {
  const stops = changes.pipe(filter(isText => !isText));
  const starts = stops.pipe(
    startWith(false),
    switchMap(() => changes.pipe(filter(Boolean), delay(beginning), pause(shownFor * 0.8))),
  );
  return merge(
    starts.pipe(map(() => true)),
    stops.pipe(
      pause(shownFor),
      map(() => false),
    ),
  );
}

/**
 * Lets the others in a live conversation see that the member writes. The editor reports `draft`, too, as it opens. Draws
 * nothing, and stands apart from the composer, which need not be drawn anew with every letter.
 */
export function TypingSignals({ threadId, draft }: { threadId: number | undefined; draft: string }) {
  const dispatch = useAppDispatch();
  const isLive = useAppSelector(isLiveMessagingEnabled);
  const user = useAppSelector(state => state.user.userObject);
  const { text } = useRichText();
  const [changes] = useState(() => new Subject<boolean>());
  useEffect(() => {
    if (!isLive || threadId === undefined || !user) return undefined;
    const end = () => void dispatch(threadMessageTypingEnded(threadId, user, true));
    const signals = typingSignals(changes).subscribe(isTyping => {
      if (isTyping) dispatch(threadMessageTypingStarted(threadId, user, true));
      else end();
    });
    return () => {
      signals.unsubscribe();
      end();
    };
  }, [isLive, threadId, user, dispatch, changes]);

  const lastText = useRef(text);
  const isOpening = useRef(draft !== '');
  useEffect(() => {
    if (lastText.current === text) return;
    const isDraft = isOpening.current && !holdsText(lastText.current);
    lastText.current = text;
    isOpening.current = false;
    if (!isDraft) changes.next(holdsText(text));
  }, [text, changes]);
  return null;
}
