/*
 * Tells a member that the menu has no tab to show, and offers a profile sheet from which to sign
 * out. `NoTabbarScreen` reads the menu's loading state and the user from the store; while the menu
 * loads it shows just a spinner. Afterwards it draws a header with the avatar, whose press opens
 * `ProfileSheet` through local state. The picture is worked out once in the screen and handed to
 * the sheet, so both show the same one. Signing out is dispatched from the sheet, which follows
 * its progress in the store.
 */
import { useState } from 'react';
import { ActivityIndicator, StyleSheet, Text, View } from 'react-native';

import { isColorDark } from '@/common/colors';
import { displayUserName } from '@/common/text';
import { t } from '@/config/languages/i18n';
import type { ThemeColors } from '@/config/theme/globalStyle';
import { correctBottomSafeArea } from '@/config/theme/safeAreas';
import { useWindowInsets } from '@/config/theme/windowInsets';
import { signOutOfApp } from '@/navigation/signOut';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { AppAvatar, type AvatarSource } from '@/ui/avatars/AppAvatar';
import { AppButton } from '@/ui/buttons/AppButton';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { BottomSheetCloseButton } from '@/ui/buttons/BottomSheetCloseButton';
import { Header } from '@/ui/header/Header';
import { Icon } from '@/ui/icons/Icon';
import { AppModal } from '@/ui/modals/AppModal';

const figure = { fontIconName: 'user', weight: 300 };
const powerIcon = { fontIconName: 'power-on', weight: 400 };

/**
 * The screen owns `isOpen`, and the sheet only asks to be closed: `onClose` serves both its close
 * button and the modal's own close request, such as Android's back button.
 */
function ProfileSheet({
  isOpen,
  onClose,
  picture,
}: {
  isOpen: boolean;
  onClose(): void;
  picture: AvatarSource;
}) {
  const dispatch = useAppDispatch();
  const { global, colors } = useTheme();
  const insets = useWindowInsets();
  // Can be empty, hence the optional reads of the name and the mention name below.
  const user = useAppSelector(state => state.user.userObject);
  const isLoggingOut = useAppSelector(state => state.auth.isLoggingOut);
  // The label, the icon and the spinner share this colour. A dark button takes the theme's own
  // label colour, a light one the warning colour.
  const labelColor = isColorDark(colors.secondaryButtonBg)
    ? colors.secondaryButtonColor
    : colors.warningColor;
  return (
    <AppModal visible={isOpen} onRequestClose={onClose}>
      <View
        style={[
          styles.sheet,
          { backgroundColor: colors.bodyFrontBg, paddingBottom: correctBottomSafeArea(insets.bottom) + 13 },
        ]}
      >
        <View style={[styles.sheetHeader, { borderBottomColor: colors.borderColor }]}>
          <BottomSheetCloseButton onClose={onClose} colors={colors} />
        </View>
        <View style={styles.profile}>
          <AppAvatar size={90} source={picture} style={styles.avatar} />
          <Text style={[global.xProfileTitle, styles.name]}>{user?.name}</Text>
          <Text style={global.xProfileNicename}>{displayUserName(user?.mention_name)}</Text>
        </View>
        <AppButton
          global={global}
          onPress={() => dispatch(signOutOfApp())}
          style={[styles.signOut, { backgroundColor: colors.secondaryButtonBg }]}
        >
          <Icon icon={powerIcon} size={20} tintColor={labelColor} />
          <Text style={[global.title, styles.signOutText, { color: labelColor }]}>
            {t('settings:logout')}
          </Text>
          {isLoggingOut ? <ActivityIndicator size="small" color={labelColor} /> : null}
        </AppButton>
      </View>
    </AppModal>
  );
}

/** The sign-in's text colour is made for its picture; on the plain ground it may not be readable. */
function readableColor({ authBg, authTextColor, headingsColor, whiteColor }: ThemeColors): string {
  // The text colour is kept when it and the ground differ in darkness. Otherwise it is replaced:
  // dark text on a dark ground becomes `whiteColor`, light text on a light ground becomes
  // `headingsColor`.
  const isDark = isColorDark(authBg);
  if (isDark !== isColorDark(authTextColor)) return authTextColor;
  return isDark ? whiteColor : headingsColor;
}

/** A menu without a single tab for this member: says so, and lets the member sign out. */
export function NoTabbarScreen() {
  const { global, colors, calcFontSize } = useTheme();
  const textColor = readableColor(colors);
  const isLoading = useAppSelector(state => state.menuSettings.menuLoading);
  const user = useAppSelector(state => state.user.userObject);
  const [isOpen, setOpen] = useState(false);
  // Comes after the hooks, since `menuLoading` changes between renders and the hooks must run in
  // the same order in both cases. Until loading ends, the lack of tabs isn't announced.
  if (isLoading)
    return (
      <View style={[styles.screen, styles.waiting, { backgroundColor: colors.authBg }]}>
        <ActivityIndicator size="small" color={textColor} />
      </View>
    );
  // Without a user both values are undefined, which leads to the ordinary member's text and the
  // drawn figure below.
  const { avatar_urls: avatar, loggedin_user_permissions: permissions } = user ?? {};
  // Builds the translation key from the member's role. For "Title", someone who can moderate gets
  // `empty:noTabbarTitleAdmin`, and anyone else `empty:appUnavailableTitle`. A new part needs both
  // keys in the translations.
  const textOf = (part: 'Title' | 'Desc') =>
    t(permissions?.can_moderate ? `empty:noTabbar${part}Admin` : `empty:appUnavailable${part}`);
  // Prefers the full picture to the thumb; a user without `avatar_urls` gets the icon instead.
  const picture: AvatarSource = avatar ? { uri: avatar.full ?? avatar.thumb ?? '' } : figure;
  return (
    <View style={[styles.screen, { backgroundColor: colors.authBg }]}>
      <Header
        global={global}
        headerBgColor={colors.authBg}
        headerRight={
          <AppTouchableOpacity
            accessibilityLabel={t('more:profile')}
            hitSlop={6}
            onPress={() => setOpen(true)}
          >
            <AppAvatar
              size={32}
              source={picture}
              imageStyle={{ borderWidth: 0.5, borderColor: colors.borderColor }}
            />
          </AppTouchableOpacity>
        }
      />
      <View style={styles.texts}>
        <Text
          role="heading"
          style={[global.boldText, styles.text, { fontSize: calcFontSize(18), color: textColor }]}
        >
          {textOf('Title')}
        </Text>
        <Text style={[global.regularText, styles.text, { fontSize: calcFontSize(16), color: textColor }]}>
          {textOf('Desc')}
        </Text>
      </View>
      <ProfileSheet isOpen={isOpen} onClose={() => setOpen(false)} picture={picture} />
    </View>
  );
}

/**
 * `profile` has `flex: 1` and so takes the height that the 64-point header and the 42-point button
 * leave of the sheet's 410 or more, which keeps the button at the bottom. `start` and `end` are
 * used in place of left and right so that the layout mirrors in right-to-left languages.
 */
const styles = StyleSheet.create({
  screen: { flex: 1 },
  waiting: { alignItems: 'center', justifyContent: 'center' },
  texts: { position: 'absolute', top: '25%', start: 24, end: 24, gap: 16 },
  text: { textAlign: 'center' },
  sheet: {
    position: 'absolute',
    bottom: 0,
    start: 0,
    end: 0,
    minHeight: 410,
    borderTopStartRadius: 12,
    borderTopEndRadius: 12,
    alignItems: 'center',
  },
  sheetHeader: {
    width: '100%',
    height: 64,
    paddingHorizontal: 20,
    alignItems: 'flex-end',
    justifyContent: 'center',
    borderBottomWidth: StyleSheet.hairlineWidth,
  },
  profile: { flex: 1, alignItems: 'center', paddingTop: 30 },
  avatar: { marginBottom: 14 },
  name: { marginBottom: 6 },
  signOut: { width: 200, height: 42 },
  signOutText: { marginHorizontal: 8 },
});
