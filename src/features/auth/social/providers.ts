/* oxlint-disable app/no-raw-colors -- the providers’ own */
import * as build from '@/config/build/predicates';
import type { BuildConfig } from '@/config/build/types';
import { apple, facebook, google } from '@/platform/signIn';
import { Settings } from '@/store/platformSettingNames';
import { getPlatformSettings } from '@/store/platformSettings';
import type { RootState } from '@/store/state';
import type { GlyphName } from '@/ui/icons/glyphs/names';

/**
 * The values serve as keys in the tables for checks, logos and flows, and must equal the names in
 * the site's enabled_providers.
 */
export const SocialProviders = {
  GOOGLE: 'google',
  FACEBOOK: 'facebook',
  TWITTER: 'twitter',
  LINKEDIN: 'linkedin',
  APPLE: 'apple',
  MICROSOFT: 'microsoft',
} as const;

export type SocialProvider = (typeof SocialProviders)[keyof typeof SocialProviders];

type SocialBuild = Pick<BuildConfig, 'social_login'>;
type SiteSwitch = NonNullable<ReturnType<typeof getPlatformSettings>['social_login']>;

/** What the build must know of a provider, and bring along. */
const buildChecks: Readonly<Record<SocialProvider, (record: SocialBuild) => boolean>> = {
  // Needs both the build's settings and a kit that is present on this phone. Facebook and Apple
  // follow the same rule; the other three are judged by the settings alone.
  google: record => build.isGoogleLoginEnabled(record) && google.available,
  facebook: record => build.isFacebookLoginEnabled(record) && facebook.available,
  twitter: build.isTwitterLoginEnabled,
  linkedin: build.isLinkedInLoginEnabled,
  apple: record => build.isSignInWithAppleEnabled(record) && apple.available,
  microsoft: build.isMicrosoftLoginEnabled,
};

/**
 * The site's list is asked first, and a list that isn't there counts as empty, so no provider is
 * enabled then.
 */
export const isProviderEnabled = (
  provider: SocialProvider,
  { enabled_providers: ofSite = [] }: SiteSwitch,
  record: SocialBuild,
) => ofSite.includes(provider) && buildChecks[provider](record);

/** Those that both the site and the build offer, in the site's order. */
export function getSocialProviders(state: RootState, record: SocialBuild): SocialProvider[] {
  const ofSite = getPlatformSettings(state)[Settings.SOCIAL_LOGIN];
  // Without settings, or with the switch off, the list is empty, whatever providers it names.
  if (!ofSite?.is_enabled) return [];
  const order = ofSite.enabled_providers ?? [];
  // Starting from the known providers drops unknown names and duplicates: ['apple', 'other',
  // 'google', 'apple'] gives apple, then google, if the build has both. The filter lets through
  // only listed names, so indexOf finds each one.
  return Object.values(SocialProviders)
    .filter(provider => isProviderEnabled(provider, ofSite, record))
    .sort((a, b) => order.indexOf(a) - order.indexOf(b));
}

const logo = (name: string, fontIconName: GlyphName, color?: string) => ({
  name,
  icon: { fontIconName, fontIconVariant: 'filled' as const },
  color, // none: that of the text
});

/**
 * X and Apple have no colour here, so the button chooses one that can be seen on its background.
 */
const logos = {
  google: logo('Google', 'brand-google', '#4184f3'),
  facebook: logo('Facebook', 'brand-facebook', '#1877f2'),
  twitter: logo('X', 'brand-twitter'),
  linkedin: logo('LinkedIn', 'brand-linkedin', '#0a66c2'),
  apple: logo('Apple', 'brand-apple'),
  microsoft: logo('Microsoft', 'brand-microsoft', '#00a4ef'),
};

export const getSocialIcon = (provider: SocialProvider) => logos[provider];
