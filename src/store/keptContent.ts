import { type AnyAction } from './actions';
import type { Reducer } from './reducerMap';
import { allSlices } from './sliceKeys';

const type = 'KEPT_CONTENT_DROPPED';

let drops = 0;

/** Screens behind the visible one compare it when they are seen again. */
export const countContentDrops = () => drops;

/**
 * Lists and records begin empty again, also where they are stored: a screen can't be drawn from them. Before a new
 * start of the app its settings and menu go, too.
 */
export function dropKeptContent(dispatch: (action: AnyAction) => void, isNewStart = false) {
  drops += 1;
  dispatch({ type, isNewStart });
}

export const withDroppableContent =
  <S>(reducer: Reducer<S>): Reducer<S> =>
  (state, action) => {
    if (action.type !== type) return reducer(state, action);
    const left: Record<string, unknown> = { ...state };
    for (const [slice, { stays }] of Object.entries(allSlices))
      if (!stays || (stays === 'untilStart' && action.isNewStart)) delete left[slice];
    return reducer(left as S, action);
  };
