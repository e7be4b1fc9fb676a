/*
 * Draws a bottom sheet with the signed-in member's picture, name and mention, and a button to sign
 * out. The member and the signing-out state come from the store, while opening, closing and the
 * sign-out itself belong to the owner, who passes them in as a ref and two callbacks.
 */
import type { Ref } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import { useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { AppAvatar } from '@/ui/avatars/AppAvatar';
import { getProfileImageSource, usePictureSettings } from '@/ui/avatars/memberPictures';
import { AppButton } from '@/ui/buttons/AppButton';
import { Icon } from '@/ui/icons/Icon';
import type { SheetHandle } from '@/ui/sheets/BottomSheet';
import { BottomSheetHeader } from '@/ui/sheets/BottomSheetHeader';
import { PortalScrollableModal } from '@/ui/sheets/PortalScrollableModal';

interface Props {
  /**
   * Handed straight to the modal, so the owner calls open and close on the sheet itself.
   */
  ref?: Ref<SheetHandle>;
  close(): void;
  signOut(): void;
}

/** Who is signed in, and the way out. */
export function ProfileSheet({ ref, close, signOut }: Props) {
  const { global, colors } = useTheme();
  const user = useAppSelector(state => state.user.userObject);
  // Turns the button into a disabled spinner, which keeps a second press from starting another
  // sign-out.
  const isLeaving = useAppSelector(state => state.auth.isLoggingOut);
  // With no user the fallback object gives an empty name and no mention, so the sheet can still
  // render, for instance while the member is being signed out.
  const { name = '', mention_name: mention } = user ?? {};
  // usePictureSettings is a hook although it is called within the markup below, so that part must
  // not become conditional. The mention line is left out when the member has none.
  return (
    <PortalScrollableModal
      ref={ref}
      panGestureEnabled={false}
      HeaderComponent={<BottomSheetHeader global={global} colors={colors} title="" onClose={close} />}
    >
      <View style={styles.content}>
        <AppAvatar source={getProfileImageSource(user, usePictureSettings())} size={110} />
        <View>
          <Text role="heading" style={[global.iapProductTitle, styles.centred]}>
            {name}
          </Text>
          {mention ? <Text style={[global.productDescription, styles.centred]}>{`@${mention}`}</Text> : null}
        </View>
        <AppButton
          global={global}
          isSecondary
          label={t('settings:logout')}
          loading={isLeaving}
          disabled={isLeaving}
          spinnerColor={colors.secondaryButtonColor}
          onPress={signOut}
          style={styles.button}
        >
          <Icon fontIconName="power-on" weight={400} size={20} tintColor={colors.secondaryButtonColor} />
        </AppButton>
      </View>
    </PortalScrollableModal>
  );
}

const styles = StyleSheet.create({
  content: { alignItems: 'center', gap: 20, padding: GUTTER, paddingBottom: 30 },
  centred: { textAlign: 'center' },
  button: { minHeight: 48, alignSelf: 'stretch', borderRadius: 12 },
});
