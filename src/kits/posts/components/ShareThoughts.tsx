/*
 * Draws a one-line row with the member's picture, a field that looks like a text input and, where
 * images are allowed, a camera button. Nothing is typed here: both targets call the same
 * `headerAction`, and its flag tells the caller whether to open the media selection as well. The
 * row sits inside `AuthWrapper`, which thus covers both ways in.
 */
import { Pressable, StyleSheet, Text, View } from 'react-native';

import { t } from '@/config/languages/i18n';
import { useTheme } from '@/store/useTheme';
import { ProfileComponent } from '@/ui/avatars/ProfileComponent';
import { IconButton } from '@/ui/buttons/IconButton';
import { AuthWrapper } from '@/ui/guests/AuthWrapper';

interface Props {
  canPostImage: boolean;
  headerAction(options: { openSelectMedia: boolean }): void;
}

/**
 * Kept outside the component so that each render hands the button the same object.
 */
const camera = { fontIconName: 'camera', weight: 300 };

/** Invites to write a post. */
export function ShareThoughts({ canPostImage, headerAction }: Props) {
  const { global, colors, baseFontStyle } = useTheme();
  return (
    <AuthWrapper>
      <View style={[global.shareThoughtsContainer, styles.row]}>
        <ProfileComponent size={36} colors={colors} />
        <Pressable
          role="button"
          onPress={() => headerAction({ openSelectMedia: false })}
          style={[styles.field, { backgroundColor: colors.bodyBg }]}
        >
          <Text numberOfLines={1} style={[baseFontStyle(15), { color: colors.descLightTextColor }]}>
            {t('shareThoughts:placeholder')}
          </Text>
        </Pressable>
        {canPostImage ? (
          <IconButton
            icon={camera}
            size={26}
            tintColor={colors.textIconColor}
            accessibilityLabel={t('shareThoughts:addPhoto')}
            pressHandler={() => headerAction({ openSelectMedia: true })}
            touchableStyle={styles.camera}
          />
        ) : null}
      </View>
    </AuthWrapper>
  );
}

/**
 * The camera's touch area is at least 44 wide around a 26 icon, which leaves about 9 on each side.
 * The negative end margin takes back 8 of it, so the icon lines up near the row's edge.
 */
const styles = StyleSheet.create({
  row: { height: 65, paddingVertical: 0 },
  field: {
    flex: 1,
    height: 44,
    borderRadius: 22,
    justifyContent: 'center',
    paddingHorizontal: 16,
    marginStart: 10,
  },
  camera: { minWidth: 44, minHeight: 44, alignItems: 'center', justifyContent: 'center', marginEnd: -8 },
});
