/*
 * Fetches the content of widgets in batches. Actions are cut into chunks that pass through a
 * single queue, one after another; when its turn comes, a chunk drops what is cached, marks its
 * widgets as loading and sends one request, whose answers become a success or a failure for each
 * block. For blocks that contain others an action is sent that comes back through this same epic
 * and joins the end of the queue. Successes fill the cache that later chunks consult.
 */
import {
  catchError,
  concat,
  concatMap,
  defer,
  EMPTY,
  filter,
  from,
  map,
  mergeMap,
  type Observable,
  race,
  throwError,
  timer,
} from 'rxjs';

import { errorToAction, NO_INTERNET_ERROR_CODE } from '@/common/errors';
import { FeatureManager } from '@/config/features';
import { changeFilter } from '@/kits/posts/actions';
import { defaultFilter } from '@/kits/posts/vocabulary';
import type { BatchAnswerRecord, ErrorRecord } from '@/records/common';
import { type AnyAction, isAction } from '@/store/actions';
import { asObservable } from '@/store/createEpic';
import type { Dependencies, Epic, StoreAccess } from '@/store/epic';
import { throwErrorInNextJsFrame } from '@/store/errorContainment';
import { getOwnId } from '@/store/ownId';
import type { RootState } from '@/store/state';
import type { IdentifiedBlock } from '@/store/viewModels/blocks';

import { BlockTypes } from './blockTypes';
import { nestedBlocks } from './nestedBlocks';
import { groupWidgetsRequested, maxChunkLimit, widgetActions } from './pageActions';
import { getAppPage } from './pageSelectors';
import { hasContentToLoad, paramsOf, readAnswer, widgetPath } from './widgetRequests';

const longestWait = 30_000; // ms; without an end one lost answer would keep all widgets waiting

interface Chunk {
  blocks: readonly IdentifiedBlock[];
  isRefresh: boolean; // also what is there already
  /**
   * Picks the set of actions that reports the results.
   */
  place: keyof typeof widgetActions;
}

function chunksOf(
  content: readonly IdentifiedBlock[] = [],
  isRefresh = false,
  place: Chunk['place'] = 'page',
): Chunk[] {
  // Seven blocks make two chunks, of five and of two; no content makes none.
  const count = Math.ceil(content.length / maxChunkLimit);
  return Array.from({ length: count }, (_, index) => ({
    blocks: content.slice(index * maxChunkLimit, (index + 1) * maxChunkLimit),
    isRefresh,
    place,
  }));
}

/** What an action asks for, in pieces. Without a refresh a page begins with what stands at its top. */
function piecesOf(action: AnyAction, state: RootState): Chunk[] {
  if (isAction(action, 'BLOCK_DATA_REQUEST_SUCCESS')) {
    const chunks = chunksOf(action.data.content, action.isPullToRefresh);
    // The pieces left out here can be asked for later by their index.
    return action.isPullToRefresh ? chunks : chunks.slice(0, 1);
  }
  if (isAction(action, 'GROUP_BLOCK_CONTENT_DATA_REQUEST'))
    return chunksOf(action.data.content, action.isPullToRefresh, 'group');
  if (!isAction(action, 'BLOCK_CONTENT_DATA_REQUEST')) return [];
  const index = action.index ?? 0;
  // Index 1 means the sixth to the tenth block. An unknown page or an index past the end gives an
  // empty slice, and nothing is loaded.
  return chunksOf(getAppPage(state, action.pageId)?.content).slice(index, index + 1);
}

type Answer = BatchAnswerRecord['responses'][number];

function resultOf(block: IdentifiedBlock, answer: Answer | undefined, place: Chunk['place']): AnyAction[] {
  const blockId = block.generatedId;
  const { success, failure } = widgetActions[place];
  // Answers in a batch have a status of their own, so one widget can fail while its neighbours
  // succeed. A missing answer is a failure with the code `default`.
  if (answer?.status !== 200) {
    const { message } = (answer?.body ?? {}) as Partial<ErrorRecord>;
    const e = typeof message === 'string' ? message : '';
    return [failure({ blockId, block, errorCode: answer?.status || 'default', e })];
  }
  // An answer that can't be read fails just this block; uncaught, the error would fail the whole
  // chunk.
  try {
    const response = readAnswer(block, answer.body);
    if (block.type !== BlockTypes.NORVEL_ACTIVITY) return [success({ blockId, block, response })];
    const { scope } = paramsOf(block);
    const feed = typeof scope === 'string' && scope ? scope : defaultFilter;
    // The filter goes first, so the feed is chosen before its posts arrive.
    return [changeFilter(feed), success({ blockId, block, response, filter: feed })];
  } catch (error) {
    return [errorToAction(error, e => failure({ blockId, block, errorCode: e, e }))];
  }
}

/** Ends with an error when the answer is overdue, or the phone loses its connection. */
const noAnswer = (actions: Observable<AnyAction>): Observable<never> =>
  race(
    timer(longestWait),
    actions.pipe(filter(action => isAction(action, 'NETWORK_STATUS_CHANGE') && !action.online)),
  ).pipe(mergeMap(() => throwError(() => NO_INTERNET_ERROR_CODE)));

function ask(
  blocks: readonly IdentifiedBlock[],
  place: Chunk['place'],
  actions: Observable<AnyAction>,
  { getState }: StoreAccess,
  { getApi }: Dependencies,
): Observable<AnyAction> {
  const state = getState();
  const { config, settings } = state;
  // Order matters: answers carry no block id here and are matched to the blocks by position.
  const requests = blocks.map(block => ({
    method: 'GET' as const,
    path: widgetPath(block, getOwnId(state)),
  }));
  const key = settings.settings.mp_api_auth_key;
  // Without the feature no extra headers are passed at all.
  const headers = FeatureManager.getIsMemberPressEnabled() ? { 'MEMBERPRESS-API-KEY': key } : undefined;
  // Whichever comes first decides, and the other is unsubscribed. `noAnswer` never yields a value,
  // it can only fail; then each block of the chunk gets a failure with the same code, and the
  // queue moves on.
  return race(
    asObservable(getApi(config).batchRequest({ requests }, undefined, headers)),
    noAnswer(actions),
  ).pipe(
    map(({ responses }) => blocks.flatMap((block, at) => resultOf(block, responses[at], place))),
    mergeMap(results => from(results)),
    catchError((error: unknown) =>
      errorToAction(error, e =>
        from(
          blocks.map(block =>
            widgetActions[place].failure({ blockId: block.generatedId, block, errorCode: e, e }),
          ),
        ),
      ),
    ),
  );
}

/**
 * Loads what the widgets of a page show, five blocks in one request and one request at a time: pages ask for a lot,
 * and what stands at the top is wanted first.
 */
export const loadBlockContent: Epic = (actions, store, dependencies) =>
  actions.pipe(
    mergeMap(action => from(piecesOf(action, store.getState()))),
    concatMap(({ blocks, isRefresh, place }) =>
      defer(() => {
        // Asked when its turn comes: a refresh before it may have brought the content.
        const known = store.getState().blockLoadableDataCache;
        // A widget that has never loaded has no entry even after a failure, so it is asked for
        // again.
        const wanted = isRefresh ? blocks : blocks.filter(({ generatedId }) => !known.has(generatedId));
        const widgets = wanted.filter(hasContentToLoad);
        // The blocks inside are not fetched with this chunk; they are cut into chunks of their
        // own.
        const groups = wanted.filter(block => Array.isArray(block.group_blocks));
        const { loading } = widgetActions[place];
        // The order is kept: loading marks first, then the groups' actions, then the request. With
        // no widgets to ask for, the chunk ends at once.
        return concat(
          from(widgets.map(block => loading({ blockId: block.generatedId, block }))),
          from(groups.map(group => groupWidgetsRequested(nestedBlocks(group), isRefresh))),
          widgets.length > 0 ? ask(widgets, place, actions, store, dependencies) : EMPTY,
        );
      }).pipe(
        // A restarted loader would forget what waits.
        catchError((error: unknown) => {
          // The error is handed on, and the empty stream ends this chunk so that `concatMap`
          // starts the next one.
          throwErrorInNextJsFrame(error);
          return EMPTY;
        }),
      ),
    ),
  );
