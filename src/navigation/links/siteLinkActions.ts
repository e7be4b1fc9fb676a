/*
 * Makes the actions for asking the site about links: the request, its loading, its success and its
 * failure. The module declaration adds their payloads to the store's action types, which is where
 * makeAction gets its checks from. The reducer for `urls` acts on the last three.
 */
import { normalize, type NormalizedSchema } from 'normalizr';

import type { DeepLinkRecord } from '@/records/common';
import { makeAction } from '@/store/actions';
import { resources } from '@/store/schemas';

type ResolvedLinks = NormalizedSchema<{ resources?: Record<string, DeepLinkRecord> }, string[]>;

declare module '@/store/actions' {
  interface ActionPayloads {
    BULK_RESOURCES_REQUEST: { content: string };
    BULK_RESOURCES_LOADING: Record<never, never>;
    BULK_RESOURCES_SUCCESS: { response: ResolvedLinks };
    BULK_RESOURCES_FAIL: { error: string };
  }
}

/** Asks for the site's links in a text. */
export const bulkRecourcesByUrlRequest = (content: string) =>
  makeAction('BULK_RESOURCES_REQUEST', { content });

export const bulkResourcesByUrlLoading = () => makeAction('BULK_RESOURCES_LOADING', {});

/**
 * Normalizing turns the list into a table under `entities.resources`, the form the reducer merges.
 * An empty list leaves that table out, which the reducer takes as no news.
 */
export const bulkRecourcesByUrlSuccess = (records: readonly DeepLinkRecord[]) =>
  makeAction('BULK_RESOURCES_SUCCESS', {
    response: normalize<DeepLinkRecord, { resources?: Record<string, DeepLinkRecord> }, string[]>(
      records,
      resources,
    ),
  });

export const bulkRecourcesByUrlFail = (error: string) => makeAction('BULK_RESOURCES_FAIL', { error });
