/*
 * Answers what the app asks for when it starts: settings, menu, the sites of a network and details
 * of the app itself. It also runs several requests in one batch and resolves addresses into
 * screens. Seeding puts the shared settings and menu on the site, and the handlers then derive an
 * answer for each caller without writing to them. What a caller sees depends on the preset, on
 * being signed in and on purchases.
 */
import type { BatchAnswerRecord, DeepLinkRecord } from '@/records/common';
import type { SettingsRecord, SiteRecord } from '@/records/settings';

import { resolveLink } from '../../core/links';
import { list, reject, text } from '../../core/manners';
import { overlay } from '../../core/overlay';
import { languageOf, sitePage } from '../../core/pages';
import type { Ask, Feature } from '../../core/types';
import { hasPass } from '../purchases/rules';
import { menu, menuFor } from './menu';
import { preset } from './presets';
import { platform, settings } from './settings';

/** A site that is closed to guests tells them so; members get in, or those who have paid for it. */
function settingsFor(ask: Ask): SettingsRecord {
  const { site, me, embed } = ask;
  // The embedded part is taken out here and put back below only if the request asks for it.
  const { _embedded, access_controls: access, iap, ...others } = site.settings;
  const hasPaid = hasPass(ask);
  // With 'private' any member gets in, with 'locked' only one whose purchase opens the app. A
  // signed-in member without such a purchase stays outside a locked site. Other presets leave the
  // access settings as they are.
  const isOpened = site.preset === 'private' ? me !== undefined : site.preset === 'locked' && hasPaid;
  // Builds new objects, since site.settings is shared: changing it here would open the app for the
  // next caller as well.
  return {
    ...others,
    iap: { ...iap, has_access: iap?.has_access || hasPaid },
    access_controls: isOpened ? { ...access, app: { can_access: true } } : access,
    ...(embed && { _embedded }),
  };
}

async function batch(ask: Ask): Promise<BatchAnswerRecord> {
  const responses: BatchAnswerRecord['responses'] = [];
  // One after the other, as the site does it.
  for (const request of list(ask.body.requests)) {
    // An entry can be null or lack a path. Either ends in the rejection below, but the requests
    // before it have already run by then.
    const path = text((request as { path?: unknown } | null)?.path);
    if (path === '') reject({ requests: 'Each request needs a path.' });
    // Waiting for each one keeps the answers in the order of the requests, so the first answer
    // belongs to the first path.
    responses.push(await ask.inside(path));
  }
  return { responses };
}

/** Addresses that lead nowhere in the app have no entry. */
const resolve = (ask: Ask): DeepLinkRecord[] =>
  list(ask.body.urls).flatMap(url => resolveLink(ask, text(url)) ?? []);

function sites({ site }: Ask): SiteRecord[] {
  // Outside a network the list is empty rather than an error.
  if (site.preset !== 'network') return [];
  const logo = `${site.url}/wp-content/uploads/photo/logo-7-256x256.jpg`;
  return [
    { blog_id: 1, siteurl: site.url, blogname: 'Harbour Commons' },
    { blog_id: 2, siteurl: site.outsideUrl, blogname: 'Island Commons' },
    { blog_id: 3, siteurl: `${site.outsideUrl}/mill`, blogname: 'Mill Valley' },
  ].map(each => ({ ...each, home_screen_logo_v1: logo, app_splash: logo }));
}

export const feature: Feature = {
  name: 'start',
  firstIds: {},
  after: ['pages'],
  seed(site) {
    // The tables hold only what this site words differently from the app.
    site.settings = { languages: { en: {}, de: {}, ar: {} } };
    // The settings must be assigned before this, as both overlays add to that object.
    overlay(site.settings, settings(site));
    // The menu later reads its active components from this first entry of fx_settings.
    overlay(site.settings, { _embedded: { fx_settings: [{ platform: platform(site) }] } });
    site.menu = menu(site);
  },
  preset,
  routes(on) {
    const path = 'fenwix-app';
    on.get(`${path}/core/v1/settings/:app`, 'anyone', settingsFor);
    on.get(`${path}/core/v1/menu/:app`, 'anyone', ask => menuFor(ask, languageOf(ask)));
    on.post(`${path}/v1/batch`, 'anyone', batch);
    on.post(`${path}/core/v1/bulk-url-details`, 'anyone', resolve);
    // Both addresses give the same answer.
    on.get(`${path}/core/v1/network/sites`, 'anyone', sites);
    on.get(`${path}/v1/network/sites`, 'anyone', sites);
    on.get(`${path}/core/v1/app_details`, 'anyone', ({ site }) => ({
      app_name: 'Harbour Commons',
      site_url: site.url,
      support_email: 'office@harbour.example',
    }));
    on.get('/wp-content/uploads/norvel/build_config.json', 'anyone', ({ site }) => ({
      server_url: site.url,
    }));
    // Without an update the answer is an empty object, not a 404.
    on.get('/wp-content/uploads/app-update.json', 'anyone', ({ site }) => site.update?.record ?? {});
  },
  links(on) {
    on('/', {
      resolve: () => ({ url: '', action: 'open_home', namespace: 'core' }),
      page: ask => sitePage(ask, 'Harbour Commons', '<p>The neighbourhood site of a small port.</p>'),
    });
  },
};
