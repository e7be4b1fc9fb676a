/*
 * Passes the site's settings for members' default avatars and covers to a component as props. The
 * wrapper reads them through `usePictureSettings` and renames them, for example `avatarType` to
 * `profileAvatarType`.
 */
import type { ComponentType } from 'react';

import { usePictureSettings } from '@/ui/avatars/memberPictures';

/**
 * These names are what wrapped components read, so renaming one here breaks them.
 */
interface Given {
  profileAvatarType?: string;
  enableProfileGravatar?: unknown;
  defaultProfileAvatarType?: string;
  defaultCustomProfileAvatarImage?: string;
  defaultProfileCoverType?: string;
  defaultCustomProfileCover?: string;
}

/** For components of a customer's code; the app's own use `usePictureSettings`. */
export function withDefaultProfileImageSettings<P extends object>(
  Component: ComponentType<P & Given>,
): ComponentType<P> {
  // The settings come after the caller's props and replace any of the same name, even where a
  // setting is undefined.
  return function WithDefaultProfileImageSettings(props: P) {
    const settings = usePictureSettings();
    return (
      <Component
        {...props}
        profileAvatarType={settings.avatarType}
        enableProfileGravatar={settings.enableGravatar}
        defaultProfileAvatarType={settings.defaultAvatarType}
        defaultCustomProfileAvatarImage={settings.defaultCustomAvatarImage}
        defaultProfileCoverType={settings.defaultCoverType}
        defaultCustomProfileCover={settings.defaultCustomCoverImage}
      />
    );
  };
}
