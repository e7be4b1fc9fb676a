/*
 * Finds the links in loaded content and has the site explain them, and turns route requests into
 * navigation. An action is searched for addresses when its type is a key of the `contents` map,
 * which also holds the function that gets its text. The map is read anew for each action, so a
 * type registered after the epic has started is picked up too.
 */
import { catchError, concat, EMPTY, filter, map, mergeMap, of } from 'rxjs';

import { type AnyAction, isAction, makeAction } from '@/store/actions';
import type { Epic } from '@/store/epic';

import { navigateAction } from '../navigateAction';
import type { PlainRoute } from '../routes';
import { bulkRecourcesByUrlFail, bulkResourcesByUrlLoading } from './siteLinkActions';
import { getUrlsFromContent, resolveUrls } from './siteLinks';

declare module '@/store/actions' {
  interface ActionPayloads {
    NAVIGATE_TO_ROUTE: { route: PlainRoute };
  }
}

const findUrls = getUrlsFromContent((text: string) => text);

/** Features whose loaded content holds links say where its text is. */
const contents = new Map<string, (action: AnyAction) => string>([
  ['BULK_RESOURCES_REQUEST', action => action.content as string],
]);

/**
 * A type has one text function: registering it again replaces the earlier one.
 */
export const registerLinkContent = (type: string, textOf: (action: AnyAction) => string) => {
  contents.set(type, textOf);
};

/**
 * An error ends the whole stream, with any lookups still under way; `again` then subscribes anew,
 * so that content loaded later is still searched.
 */
export const bulkResources: Epic = (actions, store, { getApi }) =>
  actions.pipe(
    filter((action: AnyAction) => contents.has(action.type)),
    mergeMap(action => {
      const { config, urls } = store.getState();
      const wanted = findUrls([contents.get(action.type)?.(action) ?? ''], config, urls.byUrl);
      // `concat` reports the loading before the request starts. Content without wanted addresses
      // gives no action at all, so nothing is left marked as loading.
      return wanted.length > 0
        ? concat(of(bulkResourcesByUrlLoading()), resolveUrls(getApi(config), wanted))
        : EMPTY;
    }),
    catchError((error: unknown, again) => concat(of(bulkRecourcesByUrlFail(String(error))), again)),
  );

export const navigateToRoute: Epic = (actions, _store, { navigationService }) =>
  actions.pipe(
    filter(action => isAction(action, 'NAVIGATE_TO_ROUTE')),
    map(({ route }) => {
      navigationService.dispatch(navigateAction({ name: route }));
      // Tells that the route was dispatched, not that its screen has opened.
      return makeAction('NAVIGATION_SUCCESS');
    }),
  );
