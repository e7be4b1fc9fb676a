import type { AnyAction } from './actions';
import type { Question } from './listState';

export type Types = readonly string[];
export type FieldReducer<S> = (state: S | undefined, action: AnyAction) => S;

/** What the actions of a list carry, as far as the reducers of its status read it. */
export interface ListAction {
  type: string;
  filter?: string;
  refresh?: boolean; // page 1 anew
  silent?: boolean; // a refresh without its indicator
  page: number;
  isLastPage: boolean;
  count: number; // on the site
  error?: string;
  errorMessage?: string;
  searchTerm?: string;
  subfilters?: unknown;
  searchParams?: unknown;
}

export interface Rule<S> {
  types: Types;
  value(action: ListAction, state: S): S;
  isForAllFilters?: boolean;
}

export const resetRule = <S>(types: Types, initial: S): Rule<S> => ({
  types,
  value: () => initial,
  isForAllFilters: true,
});

export const errorTextOf = ({ error, errorMessage }: ListAction): string =>
  error || errorMessage || 'default';

/** Rows that are there before the first question count as its answer: they have been kept since the last start. */
export const withQuestion = (
  { searchTerm, subfilters, searchParams }: ListAction,
  { answered }: Question = {},
): Question => {
  const asked = JSON.stringify([searchTerm || '', subfilters ?? {}, searchParams ?? []]);
  return { asked, answered: answered ?? asked };
};

export const withAnswer = (question: Question = {}): Question =>
  question.asked === question.answered ? question : { ...question, answered: question.asked };

/** One field of a list's status: the first rule that fits the action gives the value. */
export function fieldReducer<S>(
  initial: S,
  rules: readonly Rule<S>[],
  fallback?: (filter: string) => FieldReducer<S>,
): (filter: string) => FieldReducer<S> {
  // Thousands of fields see every action: one look-up tells most of them that it isn't theirs.
  const byType = new Map<string, Rule<S>[]>();
  for (const rule of rules)
    for (const type of rule.types) byType.set(type, [...(byType.get(type) ?? []), rule]);

  return filter => {
    const decide = fallback?.(filter);
    return (state = initial, action) => {
      const rule = byType
        .get(action.type)
        ?.find(({ isForAllFilters }) => isForAllFilters || action.filter === filter);
      if (rule) return rule.value(action as unknown as ListAction, state);
      return decide ? decide(state, action) : state;
    };
  };
}
