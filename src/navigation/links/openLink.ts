import type { Map } from 'immutable';

import { t } from '@/config/languages/i18n';
import { dialogs } from '@/platform/dialogs';
import { quietly } from '@/platform/kit';
import { links } from '@/platform/links';
import type { DeepLinkRecord } from '@/records/common';
import {
  getLinkHandlingChoice,
  LinkHandlingOptions,
  saveLinkHandlingChoice,
} from '@/store/site/linkHandling';

import { navigateAction } from '../navigateAction';
import type { ProfileOpener } from '../profileAction';
import type { NavigationTarget } from '../types';
import { shouldOpenInExternalBrowser } from './addresses';
import { deepLinking, type FeatureTest } from './deepLinking';
import { openLinkUrl } from './openLinkUrl';

/** Resolved links by address. */
export type LinksByUrl = Map<string, DeepLinkRecord>;

/** Opens a web page inside the app. Addresses of other kinds never get there: a page could run them. */
export function openPageScreen(navigation: NavigationTarget, url: string) {
  if (/^https?:\/\//i.test(url))
    navigation.dispatch(navigateAction({ name: 'PageScreen', params: { url }, key: url }));
}

export const openUrlInApp = (url: string, navigation: NavigationTarget) => openPageScreen(navigation, url);

/** Opens an address that no screen takes where the site says, or the member: in the app or in a browser. */
export async function openExternal(
  url: string,
  navigation: NavigationTarget,
  siteChoice: string | undefined,
  openScreen: () => boolean,
): Promise<void> {
  if (url.indexOf('quiz=dontshow') > 0) {
    dialogs.alert(t('courses:quiz_content_not_available'));
    return;
  }
  const choice = siteChoice === LinkHandlingOptions.askMember ? await getLinkHandlingChoice() : siteChoice;
  if (choice === LinkHandlingOptions.inApp) return openUrlInApp(url, navigation);
  if (choice === LinkHandlingOptions.external) return openLinkUrl(url);

  const remember = (option: Parameters<typeof saveLinkHandlingChoice>[0]) =>
    quietly('Keeping where links open', () => saveLinkHandlingChoice(option)); // else the question comes again
  dialogs.alert(t('common:opening_link'), t('common:where_to_view_page_question'), [
    {
      text: t('common:external'),
      onPress() {
        remember(LinkHandlingOptions.external);
        void openLinkUrl(url);
      },
    },
    {
      text: t('common:inApp'),
      onPress() {
        remember(LinkHandlingOptions.inApp);
        if (!openScreen()) openUrlInApp(url, navigation);
      },
    },
  ]);
}

/**
 * The handler of links in content; it answers whether the app opened a screen for the address.
 * `keepUnresolved`: the caller loads by itself what resolves to no screen.
 */
export const htmlHandleClicksWithDeep =
  (
    navigation: NavigationTarget,
    openProfile: ProfileOpener,
    byUrl: LinksByUrl,
    keepUnresolved: boolean,
    isFeatureEnabled: FeatureTest,
    forceRefresh: boolean,
    siteChoice: string | undefined,
    onRestricted?: () => void,
    mayOpenClosed = false,
  ) =>
  (_event: unknown, address: string): boolean => {
    const url = address.trim();
    const openScreen = () => {
      const record = byUrl.get(url);
      if (!record) return false;
      return Boolean(
        deepLinking(
          record,
          openProfile,
          navigation,
          isFeatureEnabled,
          forceRefresh,
          undefined,
          onRestricted,
          mayOpenClosed,
        ),
      );
    };
    if (openScreen()) return true;
    const record = byUrl.get(url);
    if (record?.namespace === 'external_url' && !keepUnresolved) {
      void openLinkUrl(record.url);
      return true;
    }
    if (shouldOpenInExternalBrowser(url)) {
      void openLinkUrl(url);
      return false;
    }
    if (!keepUnresolved) void openExternal(url, navigation, siteChoice, openScreen);
    return false;
  };

const youTubeSignIn = 'youtube.com/signin';
const leavesPlayer = [
  'google.com/share',
  'twitter.com/intent/tweet',
  'facebook.com/dialog/share',
  'youtube.com/watch',
  youTubeSignIn,
  'youtube.com/channel',
  'watch-later',
  '//vimeo.com',
  'login/like',
  'share/tumblr',
  'mailto:',
];

/** Whether an embedded player may load the request itself; sharing, signing in and the like leave it. */
export function handleVideoRequest({ url }: { url: string }, navigation: NavigationTarget): boolean {
  const isAddress = url.startsWith('http') || url.includes('mailto:');
  if (!isAddress || !leavesPlayer.some(part => url.includes(part))) return true;
  if (url.includes(youTubeSignIn)) openPageScreen(navigation, url);
  else void links.open(url).catch(() => undefined);
  return false;
}
