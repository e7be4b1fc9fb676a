/*
 * Table of the calls for settings, menus, sites, batches, pages, directories, live channels, GIFs
 * and surveys, each with its arguments and the request they must produce. It is a function because
 * the GIF calls take their base address as an argument, which has to point at the server given by
 * the caller; the other entries don't depend on it.
 */
import { type Calls, signed } from '../call';

/**
 * The GIF entries begin with a slash, as they are counted from the server's root and not from
 * wp-json/. Escaping depends on the call: 'hi there' becomes hi+there in the GIF search, and
 * include[] becomes include%5B%5D for pages. A field that is undefined, like alien_hash, must be
 * left out of the form, and the two urls[] stay separate fields in their order. The directory path
 * loses its leading slash, and the filter call adds /filter before the query.
 */
export const coreCalls = (server: string) =>
  ({
    loadSettings: {
      args: ['42', 'token'],
      sends: 'GET fenwix-app/core/v1/settings/42?_embed=true',
      headers: { accesstoken: 'token' },
      checks: 'record',
    },
    getAppMenu: {
      args: ['token', '42', '1.0'],
      sends: 'GET fenwix-app/core/v1/menu/42?_embed=true',
      headers: signed,
      checks: 'record',
    },
    getSites: {
      args: ['token', '42', '1.0'],
      sends: 'GET fenwix-app/core/v1/network/sites',
      headers: signed,
      checks: 'list',
    },
    getFenwixAppSites: {
      args: ['token', '42', '1.0', 5],
      sends: 'GET fenwix-app/v1/network/sites?user_id=5',
      headers: signed,
      checks: 'list',
    },
    batchRequest: {
      args: [
        { requests: [{ method: 'GET', path: '/wp/v2/users/5' }] },
        'token',
        { 'MEMBERPRESS-API-KEY': 'key' },
      ],
      sends: 'POST fenwix-app/v1/batch',
      body: { requests: [{ method: 'GET', path: '/wp/v2/users/5' }] },
      headers: { accesstoken: 'token' },
      checks: 'record',
    },
    bulkResources: {
      args: [['https://a.example/1', 'https://a.example/2']],
      sends: 'POST fenwix-app/core/v1/bulk-url-details?_embed=true',
      body: ['urls[]=https://a.example/1', 'urls[]=https://a.example/2'],
      checks: 'list',
    },
    getPageData: {
      args: ['include[]=11&include[]=12'],
      sends: 'GET wp/v2/pages?include%5B%5D=11&include%5B%5D=12',
      checks: 'list',
    },
    fetchDirectortBlockList: {
      args: ['/wp/v2/directory', { page: 2 }],
      sends: 'GET wp/v2/directory?page=2',
      gives: 'response',
    },
    fetchDirectortBlockFilter: {
      args: ['/wp/v2/directory', { page: 2 }],
      sends: 'GET wp/v2/directory/filter?page=2',
      gives: 'response',
    },
    authorizeLiveChannel: {
      args: [{ socket_id: '1.2', channel_name: 'private-a', alien_hash: undefined }],
      sends: 'POST fenwix/v1/pusher/auth',
      body: ['socket_id=1.2', 'channel_name=private-a'],
      checks: 'record',
    },
    getGifs: {
      args: [{ limit: 20 }, { base_url: `${server}/gif`, api_key: 'key' }],
      sends: 'GET /gif/trending?api_key=key&limit=20',
    },
    searchGifs: {
      args: [
        { q: 'hi there', limit: 20 },
        { base_url: `${server}/gif`, api_key: 'key' },
      ],
      sends: 'GET /gif/search?api_key=key&q=hi+there&limit=20',
    },
    getSurvey: { args: [3], sends: 'GET gf/v2/forms/3', checks: 'record' },
    sendSurvey: {
      args: [3, { form_id: 3, '5.1': 'Tea' }],
      sends: 'POST gf/v2/forms/3/entries',
      body: { form_id: 3, '5.1': 'Tea' },
      checks: 'record',
    },
  }) satisfies Calls;
