import type { Map } from 'immutable';

/** What came of a step of a member. `done` is the site's own word, never just that nothing went wrong. */
export type Outcome<More = object> = { state: 'underWay' | 'done' | 'refused' } & Partial<More>;

/** By quiz or assignment: a covered screen hears of its own only later, when others have sent something, too. */
export type Outcomes<More = object> = Map<string, Outcome<More>>;

/** As `useOwnRequest` follows it. */
export const requestOf = (outcome: Outcome | undefined) => ({
  loading: outcome?.state === 'underWay',
  success: outcome?.state === 'done',
});
