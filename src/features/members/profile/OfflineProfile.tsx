import { StyleSheet, Text, View } from 'react-native';

import { t } from '@/config/languages/i18n';
import { HEADERHEIGHT } from '@/config/theme/dimensions';
import { useWindowHeight } from '@/config/theme/windowSize';
import { useTheme } from '@/store/useTheme';
import { backButton, type BackButtonOptions } from '@/ui/buttons/backButton';

import { AvatarDummy } from './AvatarDummy';

const avatarSize = 200;

/** A profile can't be told from what is kept: its shape stands for it until there is a connection. */
export function OfflineProfile({ navigation }: Pick<BackButtonOptions, 'navigation'>) {
  const { global, colors } = useTheme();
  const height = useWindowHeight();
  // With a window 800 points high the cover takes 200, and the avatar's top is 200 - 200 / 2 =
  // 100.
  const coverHeight = height / 4;
  return (
    <View style={[styles.page, { backgroundColor: colors.bodyFrontBg }]}>
      <View style={[styles.cover, { height: coverHeight, backgroundColor: colors.highlightColor }]}>
        {backButton({ navigation, headerColor: colors.bodyFrontBg })}
      </View>
      <AvatarDummy size={avatarSize} style={[styles.avatar, { top: coverHeight - avatarSize / 2 }]} />
      <Text role="status" style={[global.emptyTitle, styles.notice]}>
        {t('offlineToast:noInternet')}
      </Text>
    </View>
  );
}

/**
 * The avatar is positioned absolutely and takes no room in the column, so the notice needs a top
 * margin of 200 / 2 + 20 = 120 to stay clear of it.
 */
const styles = StyleSheet.create({
  notice: { textAlign: 'center', marginTop: avatarSize / 2 + 20 },
  page: { flex: 1, paddingTop: HEADERHEIGHT },
  cover: { borderTopStartRadius: 20, borderTopEndRadius: 20, padding: 10, alignItems: 'flex-start' },
  avatar: { position: 'absolute', alignSelf: 'center' },
});
