import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { GUTTER } from '@/config/theme/dimensions';
import { useTheme } from '@/store/useTheme';
import type { MemberViewModel } from '@/store/viewModels/members';
import { AppAvatar } from '@/ui/avatars/AppAvatar';
import { getProfileImageSource, usePictureSettings } from '@/ui/avatars/memberPictures';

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

/** Somebody who may be invited, or is. */
export function PersonRow({ member, size, line, children }: Props) {
  const { global, colors } = useTheme();
  return (
    <View style={[styles.row, { borderColor: colors.borderColor }]}>
      <PersonAvatar member={member} size={size} />
      <View style={styles.texts}>
        <Text numberOfLines={1} style={global.itemName}>
          {member.fullname}
        </Text>
        {line}
      </View>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: 60,
    marginHorizontal: GUTTER,
    paddingVertical: 8,
    borderBottomWidth: StyleSheet.hairlineWidth,
  },
  texts: { flex: 1, alignItems: 'flex-start', gap: 4 },
});
