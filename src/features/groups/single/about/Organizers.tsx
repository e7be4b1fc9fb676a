/*
 * Names the organizers of a group in one Fact. A single organizer is shown with a picture, several
 * with a common icon and a list of names that is cut to two lines once it has proved too high. The
 * cut list gets a link that opens the members.
 */
import { useState } from 'react';
import { Text } from 'react-native';

import { t } from '@/config/languages/i18n';
import { listText } from '@/config/languages/wording';
import { useTextScale } from '@/config/theme/windowSize';
import { useTheme } from '@/store/useTheme';
import type { GroupViewModel } from '@/store/viewModels/groups';
import { AppAvatar } from '@/ui/avatars/AppAvatar';
import { getProfileImageSource, usePictureSettings } from '@/ui/avatars/memberPictures';
import { MoreLink } from '@/ui/buttons/MoreLink';

import { Fact } from './Fact';

interface Props {
  group: GroupViewModel;
  openMembers(): void;
}

const lineHeight = 22;

/** Who runs the group. */
export function Organizers({ group, openMembers }: Props) {
  const { global } = useTheme();
  const fontScale = useTextScale();
  const pictures = usePictureSettings();
  // Only ever goes from false to true: the first layout is drawn in full to be measured, and the
  // cut one is too low to trigger it again.
  const [isCut, setCut] = useState(false);
  const [first, ...others] = group.organizers;
  if (!first) return null;
  const text = t('groups:groupBy', { name: listText(group.organizers.map(({ fullname }) => fullname)) });
  if (others.length === 0) {
    const source = getProfileImageSource({ avatar_urls: first.avatar }, pictures);
    // The first admin's name is preferred for the avatar; the organizer's own is used if there is
    // none.
    const name = group.admins[0]?.name ?? first.fullname;
    return <Fact icon={<AppAvatar size={24} source={source} name={name} />} title={text} />;
  }
  return (
    <Fact icon="users" title={text}>
      <Text
        numberOfLines={isCut ? 2 : undefined}
        onLayout={({ nativeEvent }) => {
          // Halfway between two lines and three, so rounding does not matter: at scale 1 the limit
          // is 55, two lines take 44 and three take 66.
          if (nativeEvent.layout.height > 2.5 * lineHeight * fontScale) setCut(true);
        }}
        style={[global.itemName, { lineHeight }]}
      >
        {text}
      </Text>
      {isCut ? <MoreLink label={t('home:seeAll')} onPress={openMembers} /> : null}
    </Fact>
  );
}
