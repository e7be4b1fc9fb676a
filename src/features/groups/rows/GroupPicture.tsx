import { StyleSheet, View } from 'react-native';

import standIn from '@/assets/img/group.png';
import { getGroupAvatarImage, useGroupPictureSettings } from '@/kits/groups/groupPictures';
import { useTheme } from '@/store/useTheme';
import type { GroupViewModel } from '@/store/viewModels/groups';
import { Icon, isGlyph } from '@/ui/icons/Icon';
import { AppImage } from '@/ui/images/AppImage';

interface Props {
  group: GroupViewModel;
  size?: number;
}

/** A group's square picture, or what the site shows in its place. */
export function GroupPicture({ group, size = 64 }: Props) {
  const { colors } = useTheme();
  const source = getGroupAvatarImage(group, useGroupPictureSettings());
  const box = { width: size, height: size, backgroundColor: colors.bodyBg };
  // Glyphs are sorted out first, so that `uri` is read from image sources alone. The icon takes
  // half the box: 32 for the default 64.
  if (isGlyph(source))
    return (
      <View style={[styles.glyph, styles.rounded, box]}>
        <Icon icon={source} size={size / 2} tintColor={colors.textColor} />
      </View>
    );
  return <AppImage source={source.uri ? source : standIn} standIn={standIn} style={[styles.rounded, box]} />;
}

const styles = StyleSheet.create({
  rounded: { borderRadius: 12 },
  glyph: { alignItems: 'center', justifyContent: 'center' },
});
