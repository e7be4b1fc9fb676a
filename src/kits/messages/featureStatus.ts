import { Settings } from '@/store/platformSettingNames';
import { getPlatformSettings } from '@/store/platformSettings';
import type { RootState } from '@/store/state';

/** What a site can do live, by the names that its settings use. */
export const PusherFeature = {
  liveMessaging: 'live-messaging',
  onlineStatus: 'online-status',
} as const;

/** Every live feature rests while the site refuses the member's conversations. */
export function getPusherFeatureStatus(
  state: RootState,
  feature: (typeof PusherFeature)[keyof typeof PusherFeature],
): boolean {
  const features = getPlatformSettings(state)[Settings.PUSHER_FEATURES] as
    | Record<string, unknown>
    | undefined;
  return Boolean(features?.[feature]) && !state.liveMessages.channelAuthenticationFailed;
}

/** Whether the others in a conversation see at once what the member does there. */
export const isLiveMessagingEnabled = (state: RootState) =>
  getPusherFeatureStatus(state, PusherFeature.liveMessaging);
