/*
 * Builds the menu that leads to the profile's fields, photo and cover. Two platform settings
 * decide which picture links appear; the link to the fields is always in the list. When both
 * pictures are disabled, an effect replaces the menu with the fields screen.
 */
import { StackActions } from '@react-navigation/native';
import { useEffect } from 'react';

import type { TextKey } from '@/common/text';
import { t } from '@/config/languages/i18n';
import { navigateAction } from '@/navigation/navigateAction';
import type { PlainRoute } from '@/navigation/routes';
import type { ScreenNavigation } from '@/navigation/types';
import { useAppSelector } from '@/store/hooks';
import { Settings } from '@/store/platformSettingNames';
import { isPlatformSettingEnabled } from '@/store/platformSettings';
import { ManageFrame } from '@/ui/header/ManageFrame';
import type { IconRecord } from '@/ui/icons/Icon';
import { LinksCard } from '@/ui/settingsList/LinksCard';

/** What can be changed about one's own profile. Where the site allows no pictures, straight to the fields. */
export function EditNavigation({ navigation }: { navigation: ScreenNavigation }) {
  const isSet = useAppSelector(isPlatformSettingEnabled);
  // The settings say what is disabled, hence the negation: a setting that isn't enabled leaves its
  // link in place.
  const hasPhoto = !isSet(Settings.DISABLE_PROFILE_AVATAR_UPLOADS);
  const hasCover = !isSet(Settings.DISABLE_PROFILE_COVER_IMAGE_UPLOADS);
  const isOnlyFields = !hasPhoto && !hasCover;
  useEffect(() => {
    // Replacing keeps this screen out of the history; with a push, going back would return to a
    // menu with a single link. It runs in an effect because navigation must not change during
    // rendering.
    if (isOnlyFields) navigation.dispatch(StackActions.replace('EditXprofile'));
  }, [isOnlyFields, navigation]);

  const link = (label: TextKey, name: PlainRoute, icon: IconRecord & { size?: number }) => ({
    label: t(label),
    icon,
    onPress: () => navigation.dispatch(navigateAction({ name })),
  });
  const links = [
    link('profile:edit', 'EditXprofile', { fontIconName: 'edit', weight: 400, size: 25 }),
    ...(hasPhoto
      ? [link('profile:profilePhoto', 'PhotoXprofile', { fontIconName: 'user', weight: 500, size: 21 })]
      : []),
    ...(hasCover
      ? [link('profile:profileCover', 'CoverXprofile', { fontIconName: 'image', weight: 400 })]
      : []),
  ];
  return (
    <ManageFrame navigation={navigation} title="profile:editXprofile">
      <LinksCard links={links} />
    </ManageFrame>
  );
}
