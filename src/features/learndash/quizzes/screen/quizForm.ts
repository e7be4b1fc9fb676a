import { useCallback, useMemo, useRef, useState } from 'react';

import { validateEmail } from '@/common/text';
import type { QuizRecord } from '@/records/learndash';

import type { QuizFormValues } from '../types';

interface Faults {
  invalidFields: readonly string[];
  invalidEmails: readonly string[];
}

const noFaults: Faults = { invalidFields: [], invalidEmails: [] };

/** Required fields without a value, and addresses that are none. */
export function faultsOf(values: QuizFormValues | null, fields: QuizRecord['form']): Faults {
  const entries = Object.entries(values ?? {});
  const emails = new Map(
    (fields || []).flatMap(field => (field.type === 'email' ? [[String(field.id), field] as const] : [])),
  );
  return {
    invalidFields: entries.filter(([, value]) => value === undefined).map(([id]) => id),
    invalidEmails: entries
      .filter(([id, value]) => {
        const field = emails.get(id);
        return field && (field.required || value) && !validateEmail(value);
      })
      .map(([id]) => id),
  };
}

export function isFlawless(...form: Parameters<typeof faultsOf>): boolean {
  const { invalidFields, invalidEmails } = faultsOf(...form);
  return invalidFields.length === 0 && invalidEmails.length === 0;
}

/** What the member writes into the form before or after the questions. */
export function useFormValues() {
  const values = useRef<QuizFormValues | null>(null);
  const [faults, setFaults] = useState(noFaults);
  const change = useCallback((next: QuizFormValues) => {
    values.current = next;
    setFaults(noFaults);
  }, []);
  const check = useCallback((fields: QuizRecord['form']) => {
    setFaults(faultsOf(values.current, fields));
    return isFlawless(values.current, fields);
  }, []);
  const read = useCallback(() => values.current, []);
  return useMemo(() => ({ faults, change, check, read }), [faults, change, check, read]);
}
