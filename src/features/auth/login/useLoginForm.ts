import { useEffect, useState } from 'react';

interface Typed {
  username: string;
  password: string;
}

type Form = ReturnType<typeof createForm>;

/** Of the screen that is drawn; in memory only. */
let current: Form | undefined;

function createForm(initial: Typed) {
  const requests: (() => void)[] = [];
  let typed = initial;
  let screens = 0;
  const form = {
    typed: () => typed,
    type(change: Partial<Typed>) {
      typed = { ...typed, ...change };
    },
    /** A sign-in under way; it ends with the form. */
    add: (cancel: () => void) => void requests.push(cancel),
    draw() {
      screens += 1;
      return () => {
        screens -= 1;
        // A screen that takes over is drawn with the same stroke, and counts itself after this one.
        queueMicrotask(() => {
          if (screens > 0) return;
          requests.forEach(cancel => cancel());
          if (current === form) current = undefined;
        });
      };
    },
  };
  return form;
}

/**
 * What has been typed, and the sign-ins under way. Both outlast the screen when another one follows at once: a little after a
 * sign-out the menu for guests arrives, and all screens are drawn anew. The sheet has a form of its own.
 */
export function useLoginForm(isInSheet: boolean, initial: Typed) {
  const [form] = useState(() => (isInSheet ? createForm(initial) : (current ??= createForm(initial))));
  const [typed, setTyped] = useState(form.typed);
  useEffect(() => form.draw(), [form]);
  const type = (change: Partial<Typed>) => {
    form.type(change);
    setTyped(form.typed());
  };
  return { typed, type, addRequest: form.add };
}
