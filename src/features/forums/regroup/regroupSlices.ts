/*
 * Keeps how the latest merge, split and move went, and which destinations the site offers. One
 * factory makes the three outcome reducers and derives both the action types and the field names
 * from the operation's name. A fourth reducer holds the list. CHANGE_URL and LOGOUT_SUCCESS put
 * all four back to their initial state.
 */
import type { TopicRecord } from '@/records/forums';
import { type AnyAction, isAction } from '@/store/actions';

import type { Destination } from './regroupActions';

type Operation = 'merge' | 'split' | 'move';

/** How the latest request ended: the result is the discussion that took in what was moved. */
type Outcome<O extends Operation> = Readonly<Record<`${O}Loading`, boolean>> &
  Readonly<Record<`${O}Result`, TopicRecord | null>> &
  Readonly<Record<`${O}ErrorMessageCode`, string | null>>;

interface TopicDropdownState {
  readonly dropdownTopicsLoading: boolean;
  /**
   * Null until a list has come and again after a failure; an empty array means that the site
   * offers none. useDestinations tells a new list from the former one by reference, so each answer
   * must bring an array of its own.
   */
  readonly dropdownTopicsResult: readonly Destination[] | null;
  readonly dropdownTopicsError: string | null;
}

declare module '@/store/state' {
  interface RootState {
    topicDropdown: TopicDropdownState;
    merge: Outcome<'merge'>;
    split: Outcome<'split'>;
    move: Outcome<'move'>;
  }
}

const isReset = (action: AnyAction) => isAction(action, 'CHANGE_URL', 'LOGOUT_SUCCESS');

function createOutcome<O extends Operation>(operation: O) {
  // 'merge' gives TOPIC_MERGE, and with the endings below TOPIC_MERGE_START and so on. Since the
  // types are put together here, renaming one in the creators would leave its case without a
  // match.
  const prefix = `TOPIC_${operation.toUpperCase()}`;
  // For 'merge' the fields are mergeLoading, mergeResult and mergeErrorMessageCode. The cast is
  // needed because TypeScript doesn't keep the exact names of such computed keys.
  const initial = {
    [`${operation}Loading`]: false,
    [`${operation}Result`]: null,
    [`${operation}ErrorMessageCode`]: null,
  } as Outcome<O>;
  return (state = initial, action: AnyAction): Outcome<O> => {
    if (isReset(action)) return initial;
    switch (action.type) {
      case `${prefix}_START`:
      case `${prefix}_LOADING_STOPPED`:
        // Hands back the same object each time, so a reset of a state that is already initial
        // changes nothing for its readers.
        return initial;
      case `${prefix}_IN_PROGRESS`:
        // Starts from initial and not from state: the former result and error go as soon as a new
        // request is under way. The same error twice in a row thus passes through null and can be
        // noticed again.
        return { ...initial, [`${operation}Loading`]: true };
      case `${prefix}_SUCCESS`:
        return { ...state, [`${operation}Loading`]: false, [`${operation}Result`]: action.destinationTopic };
      case `${prefix}_FAILURE`:
        return {
          ...state,
          [`${operation}Loading`]: false,
          [`${operation}ErrorMessageCode`]: action.errorCode,
        };
      default:
        return state;
    }
  };
}

export const merge = createOutcome('merge');
export const split = createOutcome('split');
export const move = createOutcome('move');

const noDestinations: TopicDropdownState = {
  dropdownTopicsLoading: false,
  dropdownTopicsResult: null,
  dropdownTopicsError: null,
};

/** The discussions that the site offers as a destination. */
export function topicDropdown(state = noDestinations, action: AnyAction): TopicDropdownState {
  if (isReset(action)) return noDestinations;
  // Unlike the outcomes above, the former list stays here while the next one loads.
  if (isAction(action, 'DROPDOWN_TOPICS_IN_PROGRESS')) return { ...state, dropdownTopicsLoading: true };
  // Going back to noDestinations first ends the loading and drops an old error in one step.
  if (isAction(action, 'DROPDOWN_TOPICS_SUCCESS'))
    return { ...noDestinations, dropdownTopicsResult: action.topics };
  if (isAction(action, 'DROPDOWN_TOPICS_FAILURE'))
    return { ...noDestinations, dropdownTopicsError: action.errorCode };
  return state;
}
