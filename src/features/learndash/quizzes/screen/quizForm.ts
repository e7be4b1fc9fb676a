/*
 * Keeps what the member writes into a quiz's form and tells which fields hold it back. Values live
 * in a ref and faults in state, so typing alone needs no render, while a failed check shows its
 * faults.
 */
import { useRef, useState } from 'react';

import type { Id } from '@/common/records';
import { validateEmail } from '@/common/text';
import type { QuizRecord } from '@/records/learndash';
import type { QuizViewModel } from '@/store/viewModels/quizzes';

import { fieldsOf, writtenValues } from '../answers/formValues';
import { useFormLeft } from '../leftAnswers';
import type { QuizFormValues } from '../types';

interface Faults {
  invalidFields: readonly string[];
  invalidEmails: readonly string[];
}

/**
 * One shared object: setting it again while there are no faults leaves the state identical, and
 * React can skip the render.
 */
const noFaults: Faults = { invalidFields: [], invalidEmails: [] };

/** Required fields without a value, and addresses that are none. */
export function faultsOf(values: QuizFormValues | null, fields: QuizRecord['form']): Faults {
  const entries = Object.entries(values ?? {});
  // Keyed by string, since Object.entries gives the ids of the values as strings.
  const emails = new Map(
    (fields || []).flatMap(field => (field.type === 'email' ? [[String(field.id), field] as const] : [])),
  );
  return {
    invalidFields: entries.filter(([, value]) => value === undefined).map(([id]) => id),
    invalidEmails: entries
      .filter(([id, value]) => {
        const field = emails.get(id);
        // An optional address left empty passes; once something is written it must be valid,
        // required or not.
        return field && (field.required || value) && !validateEmail(value);
      })
      .map(([id]) => id),
  };
}

export function isFlawless(...form: Parameters<typeof faultsOf>): boolean {
  const { invalidFields, invalidEmails } = faultsOf(...form);
  return invalidFields.length === 0 && invalidEmails.length === 0;
}

/** What the member writes into the form before or after the questions. It comes back until the attempt has ended. */
export function useFormValues(quizId: Id, quizVM: QuizViewModel) {
  const values = useRef<QuizFormValues | null>(null);
  const [faults, setFaults] = useState(noFaults);
  const readLeft = useFormLeft(
    quizId,
    () => values.current && writtenValues(fieldsOf(quizVM), values.current),
  );
  return {
    faults,
    read: () => values.current,
    // Values written in this visit come first; what was left earlier fills in only while nothing
    // has been changed here.
    readWritten: () => values.current ?? readLeft(),
    change(next: QuizFormValues) {
      values.current = next;
      setFaults(noFaults);
    },
    // The return value is worked out directly, because the faults just set can't be read before
    // the next render.
    check() {
      setFaults(faultsOf(values.current, quizVM.form));
      return isFlawless(values.current, quizVM.form);
    },
    forget() {
      values.current = null;
    },
  };
}
