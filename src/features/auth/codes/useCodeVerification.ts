/*
 * Runs the screen where a code is typed or filled in from a link, while a held password may make
 * the code needless. Both ways to sign in end in completeVerification and share refs: isBusy keeps
 * the repeated sign-in from starting while a request runs, isSent keeps a code from going twice,
 * and tokens holds the answer to an accepted code. The effect starts the timer and the listeners;
 * its cleanup stops them and cancels what still runs.
 */
import { useEffect, useRef, useState } from 'react';

import type { Cancelable } from '@/api/cancelable';
import { getApi } from '@/api/getApi';
import { isEmailValid } from '@/common/text';
import { buildConfig } from '@/config/build/buildConfig';
import { t } from '@/config/languages/i18n';
import { lifecycle } from '@/platform/lifecycle';
import { links } from '@/platform/links';
import { useEffectEvent } from '@/platform/useEffectEvent';
import type { SignInAnswerRecord } from '@/records/auth';
import { useAppDispatch, useAppStore } from '@/store/hooks';
import { tellOutcome } from '@/ui/toasts/tellOutcome';

import { takePassword } from '../heldPassword';
import { readActivationLink } from './activationLink';
import { completeVerification } from './completeVerification';

export const codeLength = 6;
const pause = 15_000; // ms between two tries to sign in

/** Requests end with the screen: nobody is signed in who has gone back. */
function createRequests() {
  // Holds the cancel functions of requests still running; follow takes each out when its promise
  // settles, so end reaches open ones only.
  const running = new Set<() => void>();
  return {
    async follow<T>({ promise, cancel }: Cancelable<T>): Promise<T> {
      running.add(cancel);
      try {
        return await promise;
      } finally {
        running.delete(cancel);
      }
    },
    end: () => running.forEach(cancel => cancel()),
  };
}

/**
 * Sends the code. Meanwhile the account may have been activated elsewhere: with the password at hand the screen keeps
 * trying to sign in.
 */
export function useCodeVerification(atStart: { email: string; code: string }) {
  const dispatch = useAppDispatch();
  const { getState } = useAppStore();
  const [code, setCode] = useState(atStart.code);
  const [email, setEmail] = useState(atStart.email);
  const [isSubmitting, setSubmitting] = useState(false);
  // Passed as the initialiser, not called: a call at each drawing would empty the slot, and the
  // second one gives undefined.
  const [password] = useState(takePassword);
  const [requests] = useState(createRequests);
  const isBusy = useRef(false); // a code or a sign-in is under way
  const isSent = useRef(false); // before the next drawing, too
  const isOpen = useRef(true);
  const tokens = useRef<SignInAnswerRecord>(null); // a code works once; what comes after it can be tried again

  // type hands over the text itself, since setCode shows only at the next drawing and code would
  // still lack the last character.
  const submit = async (typed = code) => {
    if (isSent.current) return;
    isSent.current = true;
    isBusy.current = true;
    setSubmitting(true);
    // What isn't a valid address goes as a user name: "maya" gives { username: "maya" }.
    const member = isEmailValid(email) ? { email } : { username: email };
    try {
      tokens.current ??= await requests.follow(
        getApi(getState().config).verifyCode({ code: typed, ...member }),
      );
      await dispatch(completeVerification(tokens.current, requests.follow));
    } catch (error) {
      if (isOpen.current)
        tellOutcome(error, t('verification:confirmationFailTitle'), 'verification:mayBeConfirmed');
    }
    isSent.current = false;
    isBusy.current = false;
    setSubmitting(false);
  };

  const tryToSignIn = useEffectEvent(async () => {
    if (!atStart.email || !password || isBusy.current) return;
    isBusy.current = true;
    const { config } = getState();
    const credentials = { username: atStart.email, password };
    try {
      const { data } = await requests.follow(
        getApi(config).login(credentials, config.app_id ?? '', buildConfig.app_version),
      );
      // Set only after login has succeeded, so that vain tries in the background don't make the
      // screen look busy.
      setSubmitting(true);
      await dispatch(completeVerification(data, requests.follow));
    } catch {
      // Still not activated: the next try will tell.
    }
    if (isSent.current) return; // the code's own request goes on
    isBusy.current = false;
    setSubmitting(false);
  });

  const begin = useEffectEvent(() => {
    if (code.length === codeLength) void submit();
  });
  useEffect(() => {
    isOpen.current = true;
    // Must come before start: a complete code sets isBusy at once, and the first try to sign in
    // then passes without a request.
    begin();
    let timer: ReturnType<typeof setInterval> | undefined;
    const start = () => {
      // Cleared first, so that a second start doesn't leave two timers running.
      clearInterval(timer);
      void tryToSignIn();
      timer = setInterval(() => void tryToSignIn(), pause);
    };
    start();
    const ends = [
      lifecycle.subscribe((state, previous) => {
        if (state === 'active' && previous !== 'active') start();
        else if (state !== 'active') clearInterval(timer);
      }),
      links.onUrl(url => {
        const activation = readActivationLink(url);
        if (!activation) return;
        // These tokens belong to the former code; kept, they would make submit skip verifyCode for
        // the new one.
        tokens.current = null;
        setEmail(activation.email);
        setCode(activation.code);
      }),
      () => clearInterval(timer),
      requests.end,
    ];
    return () => {
      // Comes before the requests are cancelled, so that their errors raise no toast on a screen
      // that is gone.
      isOpen.current = false;
      ends.forEach(stop => stop());
    };
  }, [requests]);

  return {
    code,
    email,
    isSubmitting,
    submit: () => void submit(),
    type(typed: string) {
      setCode(typed);
      if (typed.length === codeLength) void submit(typed);
    },
  };
}
