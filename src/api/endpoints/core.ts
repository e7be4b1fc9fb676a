import type { Id } from '@/common/records';
import type { FormBody } from '@/platform/http/types';
import type { SurveyRecord } from '@/records/account';
import type { GifListRecord } from '@/records/activity';
import type { PageRecord } from '@/records/blog';
import type { BatchAnswerRecord, BatchRequestBody, DeepLinkRecord } from '@/records/common';
import type { VimeoRecord } from '@/records/media';
import type { PusherDataRecord } from '@/records/messages';
import type { AppPageRecord, DirectoryFilterRecord, DirectoryItemRecord } from '@/records/pages';
import type { MenuRecord, SettingsRecord, SiteRecord } from '@/records/settings';

import { type Query, type Token, app, community, root, site, wordpress } from '../endpoint';
import { toForm } from '../form';
import type { HeaderValues } from '../request';

const gifs = (list: 'trending' | 'search') =>
  root.get('').with((query: Query, service: { base_url: string; api_key: string }) => ({
    path: `${service.base_url}/${list}?api_key=${encodeURIComponent(service.api_key)}`,
    isAbsolute: true,
    data: query,
  }));

/** The site writes a block's route with a leading slash. */
const below = (route: string) => route.replace(/^\//, '');

/** What serves the whole app: settings, menu, sites of the network, links, pages, GIFs. */
export const core = {
  loadSettings: app
    .get('core/v1/settings/:?_embed=true')
    .with((appId: string, accessToken?: Token) => ({ ids: [appId], headers: { accessToken } }))
    .record<SettingsRecord>(),
  getAppMenu: app
    .get('core/v1/menu/:?_embed=true')
    .with((accessToken: Token, appId: string, appVersion: string) => ({
      ids: [appId],
      as: { accessToken, appId, appVersion },
    }))
    .record<MenuRecord>(),
  getSites: app
    .get('core/v1/network/sites')
    .with((accessToken: Token, appId: string, appVersion: string) => ({
      as: { accessToken, appId, appVersion },
    }))
    .list<SiteRecord>(),
  getFenwixAppSites: app
    .get('v1/network/sites')
    .with((accessToken: Token, appId: string, appVersion: string, userId?: Id | null) => ({
      data: { user_id: userId || undefined },
      as: { accessToken, appId, appVersion },
    }))
    .list<SiteRecord>(),
  batchRequest: app
    .post('v1/batch')
    .with((batch: BatchRequestBody, accessToken?: Token, headers?: HeaderValues) => ({
      data: batch,
      headers: accessToken ? { accessToken } : headers,
    }))
    .record<BatchAnswerRecord>(),
  bulkResources: app
    .post('core/v1/bulk-url-details?_embed=true')
    .with((urls: readonly string[]) => ({ data: toForm({ 'urls[]': [...urls] }) }))
    .list<DeepLinkRecord>(),
  getAppPageData: wordpress.get<[appPageId: Id]>('app_pages/:').record<AppPageRecord>(),
  getPageData: wordpress
    .get('')
    .with((query: string) => ({ path: `pages?${query}` }))
    .list<PageRecord>(),
  fetchDirectortBlockList: site
    .get('')
    .with((route: string, query?: Query) => ({ path: below(route), data: query }))
    .anyFull<DirectoryItemRecord[]>(),
  fetchDirectortBlockFilter: site
    .get('')
    .with((route: string, query?: Query) => ({ path: `${below(route)}/filter`, data: query }))
    .anyFull<DirectoryFilterRecord>(),
  getPusherSettings: community.get('pusher/data').record<PusherDataRecord>(),
  authorizeLiveChannel: community
    .post('pusher/auth')
    .with((fields: Readonly<Record<string, Id | undefined>>) => ({ data: toForm(fields) }))
    .record<{ auth: string }>('auth'),
  getGifs: gifs('trending').any<GifListRecord>(),
  searchGifs: gifs('search').any<GifListRecord>(),
  getVimeoInfo: app.get<[videoId: Id]>('core/v1/vimeo-fetch/video/:').any<VimeoRecord>(),
  getAppDetails: app.get<[appId: string]>('core/v1/app_details?app_id=:').record<object>(),
  getSurvey: site.get<[surveyId: Id]>('gf/v2/forms/:').record<SurveyRecord>(),
  sendSurvey: site.post<[surveyId: Id, answers: object]>('gf/v2/forms/:/entries').record<object>(),
  sendAppFeedback: app.post<[feedback: FormBody]>('core/v1/feedback').record<object>(),
};
