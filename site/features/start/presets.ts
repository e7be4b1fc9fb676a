/*
 * Changes a site's records to fit a named preset. The table holds only what differs from the full
 * site; preset() looks up the entry and lays its settings over the site's settings, then its
 * platform part over the platform object embedded in them. An empty entry changes nothing here,
 * except that noPlatform is also handled by name at the end. Nothing is put back first, so what an
 * earlier preset changed stays unless the next one sets the same thing.
 */
import type { SettingsRecord } from '@/records/settings';

import { sampleBrands } from '../../../src/config/theme/sampleBrands';
import { overlay } from '../../core/overlay';
import type { Preset, Site } from '../../core/types';
import { pages } from '../pages/names';

/**
 * Partial reaches only the top level, so a record named inside a preset must still fit its own
 * type. Leaving out languages means that no preset can set it.
 */
type Changes = Omit<Partial<SettingsRecord>, 'languages'>;

/** A customer's colours; the sign-in has no picture then. */
const inColors = (colors: object) => ({
  settings: {
    branding: { styles: { colors }, login_background_img: '', register_background_img: '' },
  } as Changes,
});

/** Settings that differ from the full site; `platform` is laid over the community plugin's own. */
const presets: Record<Preset, { settings?: Changes; platform?: object }> = {
  full: {},
  like: {
    platform: {
      fx_reaction_mode: 'likes',
      fx_reaction_emotions: [],
      bp_enable_activity_tabs: false,
      fx_activity_timeline_filter_options: false,
      fx_enabled_legacy_email_preference: true,
    },
  },
  bare: {
    settings: {
      features: {
        learndash: { is_enabled_ios: false, is_enabled_android: false },
        gamipress: { is_enabled_ios: false, is_enabled_android: false },
      },
    },
    platform: {
      'bp-active-components': ['activity', 'members', 'xprofile', 'settings', 'notifications'],
      pusher_app_key: '',
      enable_messages: false,
      fx_enable_activity_topics: false,
      fx_enable_activity_schedule_post: false,
      bp_media_profile_media_support: false,
      bp_video_profile_video_support: false,
      bp_media_profile_document_support: false,
      bp_media_profiles_gif_support: false,
    },
  },
  private: {
    settings: {
      access_controls: { app: { can_access: false, restrict_action: 'login_screen' } },
      features: { private_app: { is_enabled_ios: true, is_enabled_android: true } },
    },
    platform: { 'bp-enable-private-network': true },
  },
  page: {
    settings: {
      access_controls: {
        app: {
          can_access: false,
          restrict_action: 'app_page',
          app_page_id: pages.home,
          restrict_page_id: pages.home,
        },
      },
    },
  },
  locked: {
    settings: {
      access_controls: { app: { can_access: false, restrict_action: 'iap_products' } },
      iap: { lock_app: true, has_access: false },
    },
  },
  network: {
    settings: { features: { multisite_network: { is_enabled_ios: true, is_enabled_android: true } } },
  },
  arabic: { settings: { language: 'ar', config: { language: 'ar' }, rtl_enabled: true } },
  old: { settings: { min_supported_version: { ios: 1_000_000, android: 1_000_000 } } },
  noPlatform: {},
  noCommunity: {}, // the site has more than the build
  noCourses: {},
  tutor: {
    settings: {
      features: {
        learndash: { is_enabled_ios: false, is_enabled_android: false },
        tutor_lms_app: { is_enabled_ios: true, is_enabled_android: true },
      },
    },
  },
  memberpress: {
    settings: { features: { learndash: { is_enabled_ios: false, is_enabled_android: false } } },
  },
  shop: {
    settings: {
      iap: { registration_products_available: true, register_show_products: 'on_registration' },
    },
  },
  social: { settings: { features: { twitter_login: { is_enabled_ios: true, is_enabled_android: true } } } },
  preview: {}, // the app asks first which app it shall be
  dark: inColors(sampleBrands.dark),
  loud: inColors(sampleBrands.loud),
  pale: inColors(sampleBrands.pale),
};

export function preset(site: Site, name: Preset): void {
  // The default turns an entry without settings into an empty change, so overlay() gets an object
  // in either case.
  const { settings = {}, platform: changes } = presets[name];
  overlay(site.settings, settings);
  // Settings that embed no fx_settings give undefined here, and the platform changes are then
  // skipped without an error.
  const envelope = site.settings._embedded?.fx_settings?.[0];
  // The wrapping puts the changes one level down: for 'private' the envelope is overlaid with {
  // platform: { 'bp-enable-private-network': true } }.
  if (envelope && changes) overlay(envelope, { platform: changes });
  // The code has to stand in the fx_settings entry itself, one level above where a table entry's
  // platform part can reach.
  if (name === 'noPlatform')
    overlay(site.settings, { _embedded: { fx_settings: [{ code: 'rest_no_route' }] } });
}
