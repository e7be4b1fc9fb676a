import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { GUTTER } from '@/config/theme/dimensions';
import { useTheme } from '@/store/useTheme';
import type { MemberViewModel } from '@/store/viewModels/members';
import { AppAvatar } from '@/ui/avatars/AppAvatar';
import { getProfileImageSource, usePictureSettings } from '@/ui/avatars/memberPictures';
import { RowLine } from '@/ui/lists/RowLine';

interface Props {
  member: Pick<MemberViewModel, 'fullname' | 'avatar_urls'>;
  size?: number;
  line?: ReactNode; // below the name
  children?: ReactNode; // at the end
}

export function PersonAvatar({ member, size = 40 }: Pick<Props, 'member' | 'size'>) {
  const pictures = usePictureSettings();
  const urls = typeof member.avatar_urls === 'string' ? {} : member.avatar_urls;
  return <AppAvatar size={size} source={getProfileImageSource({ avatar_urls: urls }, pictures)} />;
}

const gap = 12;

/** Somebody who may be invited, or is. */
export function PersonRow({ member, size = 40, line, children }: Props) {
  const { global } = useTheme();
  return (
    <View style={styles.row}>
      <PersonAvatar member={member} size={size} />
      <View style={styles.texts}>
        <Text numberOfLines={1} style={global.itemName}>
          {member.fullname}
        </Text>
        {line}
      </View>
      {children}
      <RowLine inset={size + gap} />
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap,
    minHeight: 60,
    paddingHorizontal: GUTTER,
    paddingVertical: 8,
  },
  texts: { flex: 1, alignItems: 'flex-start', gap: 4 },
});
