import { useState, useSyncExternalStore } from 'react';

import { createEmitter } from '@/platform/emitter';

/** Customers' rules may refuse without words. */
export interface FieldRules {
  required?: string | boolean; // what is said about an empty field
  validate?(value: unknown): string | boolean | undefined;
}

export type FormRules = ReadonlyMap<string, FieldRules>;

const isEmpty = (value: unknown) =>
  value === undefined || value === null || value === '' || (Array.isArray(value) && value.length === 0);

function faultOf({ required, validate }: FieldRules, value: unknown): string | undefined {
  if (required && isEmpty(value)) return required === true ? '' : required;
  const answer = validate?.(value);
  if (answer === false) return '';
  return typeof answer === 'string' && answer ? answer : undefined;
}

/**
 * What a member has typed into a form, by field name. "likes[0]" is an entry of the list "likes", "links[mastodon]"
 * one of the record "links". Fields follow their own value, so that typing draws one field anew.
 */
export function createHostForm(begun?: readonly (readonly [string, unknown])[]) {
  const values = new Map(begun);
  const errors = new Map<string, string>();
  const { add: subscribe, emit: tell } = createEmitter<[]>();

  const entriesOf = (id: string) =>
    [...values].flatMap(([name, value]) =>
      name.startsWith(`${id}[`) && name.endsWith(']')
        ? [[name.slice(id.length + 1, -1), value] as const]
        : [],
    );

  return {
    subscribe,
    getValue: (name: string) => values.get(name),
    getEntries: () => [...values],
    setValue(name: string, value: unknown) {
      values.set(name, value);
      errors.delete(name);
      tell();
    },
    /** For what a field holds before anybody has touched it. */
    setInitial(entries: readonly (readonly [string, unknown])[]) {
      const missing = entries.filter(([name]) => !values.has(name));
      missing.forEach(([name, value]) => values.set(name, value));
      if (missing.length > 0) tell();
    },
    getError: (name: string) => errors.get(name),
    getErrors: () => Object.fromEntries(errors),
    setError(name: string, message: string) {
      errors.set(name, message);
      tell();
    },
    clearError(name?: string) {
      if (name === undefined) errors.clear();
      else errors.delete(name);
      tell();
    },
    /** Marks the faulty fields and gives the first. */
    check(rules: FormRules): { name: string; message: string } | undefined {
      errors.clear();
      for (const [name, rule] of rules) {
        const fault = faultOf(rule, values.get(name));
        if (fault !== undefined) errors.set(name, fault);
      }
      tell();
      const [first] = errors;
      return first && { name: first[0], message: first[1] };
    },
    /** Values of the named fields, lists and records put together. */
    getValues(ids: readonly string[]): Record<string, unknown> {
      const all: Record<string, unknown> = {};
      for (const id of ids) {
        const entries = entriesOf(id);
        if (entries.length === 0) {
          if (values.has(id)) all[id] = values.get(id);
        } else if (entries.every(([key]) => /^\d+$/.test(key))) {
          const list: unknown[] = [];
          for (const [key, value] of entries) list[Number(key)] = value;
          all[id] = Array.from(list);
        } else all[id] = Object.fromEntries(entries);
      }
      return all;
    },
  };
}

export type HostForm = ReturnType<typeof createHostForm>;

export const useHostForm = (begun?: readonly (readonly [string, unknown])[]): HostForm =>
  useState(() => createHostForm(begun))[0];

export const useFieldValue = (form: HostForm, name: string): unknown =>
  useSyncExternalStore(form.subscribe, () => form.getValue(name));

export const useFieldError = (form: HostForm, name: string): string | undefined =>
  useSyncExternalStore(form.subscribe, () => form.getError(name));
