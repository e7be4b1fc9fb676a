/*
 * Finds the social networks that a member has filled in and opens them. getSocialNetworks joins
 * the choices of the profile field, which give order and icons, with what the member has written.
 * A press hands one platform and its text to handleSocialLinkPress, which adds a missing scheme,
 * has createSocialAppLink make an address for the app and falls back to the web link. Failures end
 * in a toast, so callers needn't catch them.
 */
import { getUrlPathName } from '@/common/links';
import { t } from '@/config/languages/i18n';
import { links } from '@/platform/links';
import type { ProfileGroupRecord } from '@/records/profile';
import { tell } from '@/ui/toasts/tell';

/** A network on which the member can be found. */
export interface SocialLink {
  platform: string;
  link: string; // as the member has written it
  icon: string; // SVG text
}

type Groups = readonly ProfileGroupRecord[];

/** Of the first field for networks that any group has. */
export function getSocialNetworks(groups: Groups | null | undefined): SocialLink[] {
  const field = groups?.flatMap(({ fields = [] }) => fields).find(({ type }) => type === 'socialnetworks');
  const written = (field?.data?.value?.unserialized ?? {}) as Readonly<Record<string, string>>;
  const options = Array.isArray(field?.options) ? field.options : [];
  // The options lead, not the written values: a network that is no longer among the options is
  // dropped, and so is one for which nothing is written.
  return options.flatMap(({ value: platform = '', icon = '' }) => {
    const link = written[platform];
    return link ? [{ platform, link, icon }] : [];
  });
}

export const socialPlatforms = {
  TWITTER: 'twitter',
  INSTAGRAM: 'instagram',
  PINTEREST: 'pinterest',
  TELEGRAM: 'telegram',
  WHATSAPP: 'whatsapp',
  FACEBOOK: 'facebook',
} as const;

export const createTwitterLink = (handle: string) => `twitter://user?screen_name=${handle}`;
export const createInstagramLink = (handle: string) => `instagram://user?username=${handle}`;
export const createTelegramLink = (handle: string) => `https://t.me/${handle}`;
export const createPinterestLink = (handle: string) => `https://www.pinterest.com/${handle}`;
export const createWhatsappLink = (handle: string) => `https://wa.me/${handle}`;
export const createFacebookLink = (handle: string) =>
  `fb://facewebmodal/f?href=https://www.facebook.com/${handle}`;

/**
 * A platform that is missing here keeps its web link. Keys must equal the option values of the
 * field, including their case.
 */
const builders = new Map<string, (handle: string) => string>([
  [socialPlatforms.TWITTER, createTwitterLink],
  [socialPlatforms.INSTAGRAM, createInstagramLink],
  [socialPlatforms.TELEGRAM, createTelegramLink],
  [socialPlatforms.PINTEREST, createPinterestLink],
  [socialPlatforms.WHATSAPP, createWhatsappLink],
  [socialPlatforms.FACEBOOK, createFacebookLink],
]);

/** Opens the network's own app, when the link names just a member. */
export function createSocialAppLink(platform: string, link: string): string {
  const handle = getUrlPathName(link, true);
  return handle && !handle.includes('/') ? (builders.get(platform)?.(handle) ?? link) : link;
}

const beginsWithHost = /^[^/?#@:\s]+\.[^/?#@:\s]/; // "t.me/maya"; members write "@maya", too

export async function handleSocialLinkPress(platform: string, written: string): Promise<void> {
  const link = beginsWithHost.test(written) ? `https://${written}` : written;
  try {
    const appLink = createSocialAppLink(platform, link);
    // The app is asked first, then the web link. If neither can be opened, the error thrown below
    // is caught in this same function and shown.
    const found = (await links.canOpen(appLink)) ? appLink : (await links.canOpen(link)) ? link : undefined;
    if (!found) throw new Error(t('linking:invalid'));
    await links.open(found);
  } catch (error) {
    tell(error instanceof Error ? error.message : t('linking:invalid'), 'error');
  }
}
