/*
 * Lays out a row of action buttons for one member and hands those beyond the limit to a bottom
 * sheet headed by the member's name and picture. Both the list and the single button can be
 * replaced through the profile hooks; the defaults step in otherwise. One set of colours serves
 * the row and the button that opens the sheet.
 */
import { StyleSheet } from 'react-native';

import { t } from '@/config/languages/i18n';
import { HookComponent } from '@/hooks/HookComponent';
import { getExternalCodeSetup } from '@/hooks/registry';
import { useTheme } from '@/store/useTheme';
import type { MemberViewModel } from '@/store/viewModels/members';
import { ActionButtonList } from '@/ui/actions/ActionButtonList';
import type { ActionButtonSpec } from '@/ui/actions/actionButtonSpec';
import { RoundIconButton, type RoundIconButtonProps } from '@/ui/actions/RoundIconButton';
import { getProfileImageSource, usePictureSettings } from '@/ui/avatars/memberPictures';
import { AuthWrapper } from '@/ui/guests/AuthWrapper';

interface Props {
  user: MemberViewModel;
  buttons: readonly ActionButtonSpec<MemberViewModel>[];
}

const more = { icon: { fontIconName: 'ellipsis-h', weight: 100 }, label: 'common:more' };

/**
 * Used for the button that opens the sheet and passed on as BottomSheetButton, so one custom
 * ActionButton changes both. It stands at module level because a component created inside
 * ProfileButtons would be a new type on each render, and React would remount it.
 */
const Face = (props: RoundIconButtonProps) => (
  <HookComponent
    Custom={getExternalCodeSetup().profileScreenHooksApi.ActionButton}
    Default={RoundIconButton}
    {...props}
  />
);

/** What can be done with the member, the likeliest first; what has no room waits in a sheet. */
export function ProfileButtons({ user, buttons }: Props) {
  const { global, colors } = useTheme();
  const pictures = usePictureSettings();
  // A plain string holds no set of sizes, so it becomes an empty object before the picture's
  // source is worked out.
  const urls = typeof user.avatar_urls === 'string' ? {} : user.avatar_urls;
  // Spread into the list and also read by renderButton, which keeps the opening button in the same
  // colours as the others.
  const look = {
    color: colors.secondaryButtonColor,
    buttonStyle: { backgroundColor: colors.secondaryButtonBg },
  };
  return (
    <AuthWrapper>
      <HookComponent
        Custom={getExternalCodeSetup().profileScreenHooksApi.ActionButtonList}
        Default={ActionButtonList<MemberViewModel>}
        t={t}
        object={user}
        actionButtons={buttons}
        error={undefined}
        maxButtons={4}
        withLabel
        highlightFirst
        containerStyle={styles.row}
        bottomSheetHeaderProps={{
          title: user.fullname,
          avatarSource: getProfileImageSource({ avatar_urls: urls }, pictures),
        }}
        {...look}
        BottomSheetButton={Face}
        renderButton={() => (
          <Face button={more} withLabel color={look.color} style={look.buttonStyle} global={global} t={t} />
        )}
      />
    </AuthWrapper>
  );
}

const styles = StyleSheet.create({
  row: { justifyContent: 'center', alignItems: 'flex-start', marginTop: 20 },
});
