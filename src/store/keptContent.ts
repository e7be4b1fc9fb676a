import { type AnyAction } from './actions';
import type { Reducer } from './reducerMap';
import { sliceKeys } from './sliceKeys';

const type = 'KEPT_CONTENT_DROPPED';

/** What the app can't load again by itself, or is in the middle of. */
const staying = new Set<string>([
  'config',
  'auth',
  'user',
  'signup',
  'forgot',
  'resetPassword',
  'sites',
  'firebase',
  'trackPlayer',
  'featureStatuses',
  'notifications',
  'network',
  'cardModal',
  'localAuthentication',
  'logging',
  'inAppPurchases',
  'maintenanceMode',
  'thread',
  'liveMessages',
  'pusherSettings',
  'userPresence',
]);
/** What a start loads. */
const ofStart = new Set<string>([
  'settings',
  'menuSettings',
  'fonts',
  'permissions',
  'accountSettings',
  'signupFields',
  'appInitialisation',
]);

const content = Object.values(sliceKeys)
  .flat()
  .filter(slice => !staying.has(slice));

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
    for (const slice of content) if (action.isNewStart || !ofStart.has(slice)) delete left[slice];
    return reducer(left as S, action);
  };
