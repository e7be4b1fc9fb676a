/*
 * Holds the bottom layer of the configuration and hands it out together with the shipped
 * translation tables. Both go out by reference, so a caller that wrote into them would change the
 * defaults for all later readers; changes belong in a copy. The template's social_login has no
 * platform switches, so isSocialLoginEnabled gives false for it on both systems until a later
 * layer brings them, whatever ids it holds.
 */
import { staticTranslations } from '../languages/translations/tables';
import type { ConfigRecord } from './types';

/**
 * One object shared by all five typography roles below: a write through one role would show in the
 * others, so replace an entry instead of changing it. A scale of 100 is neutral, since FontManager
 * multiplies by scale / 100 = 1. 'Default' is also the name loadFonts gives to families without
 * files.
 */
const standard = { family: 'Default', scale: 100 };

/** What the configuration starts from, before the build's identity and the site's branding are laid over it. */
export const staticConfig: ConfigRecord = {
  app_id: null,
  app_version: null,
  server_url: null,
  demo: { is: false, username: '', password: '' },
  language: 'en_US',
  youtube_api_id: '',
  login_logo: { staticName: '' },
  drawer_background_img: { staticName: '' },
  login_background_img: '',
  register_background_img: '',
  home_screen_logo_v1: '',
  splash_screen_img: { staticName: 'splash_screen.png' },
  plugins: { forum_fenwix_media: true },
  package_name: '',
  appstore_id: '',
  social_login: {
    facebook_id: '',
    google_ios_id: '',
    google_web_id: '',
    twitter_key: '',
    twitter_secret: '',
  },
  appSetup: { multisite: false },
  styles: {
    colors: {
      bodyBg: '#f6f6f8',
      bodyFrontBg: '#FFFFFF',
      borderColor: '#c6c6c8',
      primaryColor: '#007ad7',
      highlightColor: '#007ad7',
      linkColor: '#007ad7',
      headerBg: '#f9f9f9',
      headerColor: '#211c44',
      headerIconColor: '#b25bd5',
      bottomTabsBg: '#a8a5a3',
      bottomTabsColor: '#000000',
      bottomTabsActiveColor: '#f4004d',
      primaryButtonBg: '#007ad7',
      primaryButtonColor: '#ffffff',
      secondaryButtonBg: '#edeef2',
      secondaryButtonColor: '#007ad7',
      textColor: '#1E2132',
      headingsColor: '#000000',
      descTextColor: '#606169',
      descLightTextColor: '#8d8f97',
      successColor: '#10d639',
      notifColor: '#ef6e00',
      warningColor: '#ff3b30',
      androidStatusBgColor: '#f9f9f9',
    },
    typography: {
      appHeadings: standard,
      appMenus: standard,
      appTabBar: standard,
      bodyText: standard,
      appHeaderTitle: standard,
    },
    font: { fontSize: 'medium', fontFamily: 'Default' },
    statusBar: {
      androidStatusColor: 'light-content',
      iosStatusWithCoverColor: 'light-content',
      iosStatusWithoutCoverColor: 'dark-content',
    },
    auth: { style: 'dark-content' },
  },
  giphy: { base_url: '', api_key: '' },
  settings: {},
  storage_encryption: '', // empty: the store makes a key of its own installation
};

/** The same two records on every call; nobody changes them. */
export const getStaticData = () => ({ config: staticConfig, translations: staticTranslations });
