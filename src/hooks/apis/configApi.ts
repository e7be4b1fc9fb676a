import type { MemberRecord } from '@/records/members';

import { field, hookApi, slot, step } from '../define';

/** Switches of the whole build. */
export const createConfigApi = () =>
  hookApi(
    {
      multisiteDrawerEnabled: false,
      guestLoginEnabled: true,
      /** Lets the member choose at the start which app and site this one runs. */
      appSwitchEnabled: false,
      /** Decides alone when it isn't null; else the site's settings do. */
      codeVerificationEnabled: field<boolean | null>(null),
      IntercomButton: slot<'style insets isEnabled'>(),
      registerIntercomUser: step<(signedIn: { user: MemberRecord }) => void>(),
      /** Where a downloaded file of a course lies. */
      assetPath: step<(url: string, fileName?: string) => string>(),
      appName: field<string | null>(null), // the app doesn't read it
    },
    {
      trackPlayerEnabled: false,
      features: field<Record<string, unknown>>({ followingEnabled: true, friendshipEnabled: true }), // nor these
    },
    api => ({
      setTrackPlayerEnabled() {
        api.trackPlayerEnabled = true;
      },
      provideCustomFeatures: (features: Record<string, unknown>) =>
        (api.features = { ...api.features, ...features }),
    }),
  );
