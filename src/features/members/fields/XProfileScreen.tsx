/*
 * Wraps the profile in a screen with a header and, for the member's own account, an edit button.
 * The member comes from the route, the props or the signed-in user, and a cached copy of the same
 * member replaces what was passed. That choice feeds the title, the edit check and the content
 * below. Loading is left to Xprofile.
 */
import { type ComponentProps, useEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';

import { isSameId } from '@/common/records';
import { t } from '@/config/languages/i18n';
import { getUsersMap } from '@/kits/people/users/usersCache';
import { navigateAction } from '@/navigation/navigateAction';
import { hasScreen } from '@/navigation/screenRegistry';
import type { ScreenNavigation } from '@/navigation/types';
import { useSharedValue } from '@/platform/animation';
import type { ProfileMember } from '@/records/members';
import { useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { BarText } from '@/ui/header/BarText';
import { ScrollHeader } from '@/ui/header/ScrollHeader';
import { buildProfileSubscreenProps } from '@/ui/subScreens/buildProfileSubscreenProps';

import { Xprofile } from './Xprofile';

/**
 * A member and the own-account flag can come by route params or by props, as the screen is either
 * navigated to or embedded.
 */
interface Props {
  navigation: ScreenNavigation & { goBack(): void };
  route: { params?: { user?: ProfileMember; isOwnAccount?: boolean } };
  profileUser?: ProfileMember;
  isOwnAccount?: boolean;
  hideEditButton?: boolean;
  hideNavigationHeader?: boolean;
  headerProps?: ComponentProps<typeof ScrollHeader>['headerProps'];
}

const editWait = 300; // ms

/**
 * The wait is held in a ref, so a render in between neither loses nor restarts it.
 */
function EditButton({ navigation }: Pick<Props, 'navigation'>) {
  const { global } = useTheme();
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  // Leaving the screen during the wait cancels it; otherwise the edit screen would open over
  // wherever the user has gone.
  useEffect(() => () => clearTimeout(timer.current), []);
  const open = () => {
    // Further taps restart the wait instead of adding to it: taps at 0 and 200 ms open the editor
    // once, at 500 ms.
    clearTimeout(timer.current);
    timer.current = setTimeout(
      () => navigation.dispatch(navigateAction({ name: 'EditNavigation' })),
      editWait,
    );
  };
  return (
    <AppTouchableOpacity onPress={open} style={styles.edit}>
      <BarText style={global.headerTextButton}>{t('profile:xProfileEdit')}</BarText>
    </AppTouchableOpacity>
  );
}

/** What a member tells about themselves, as a screen. */
export function XProfileScreen(props: Props) {
  const { navigation, route } = props;
  const { global } = useTheme();
  // Route params win over props.
  const given = route.params?.user ?? props.profileUser;
  const self = useAppSelector(state => state.user.userObject);
  // The store is asked for the given member, or for the signed-in one when none was given. With
  // neither, the key matches no real id.
  const cached = useAppSelector(state => getUsersMap(state).get(String(given?.id ?? self?.id)));
  const user = (cached ?? given ?? self ?? undefined) as ProfileMember | undefined;
  // A flag of false does not settle it: the ids are still compared, so one's own profile opened
  // from a list counts as one's own.
  const isOwnAccount = route.params?.isOwnAccount || props.isOwnAccount || isSameId(user?.id, self?.id);
  const { headerProps, screenTitle } = buildProfileSubscreenProps({ user })({
    ...props,
    screenProps: { global, t },
  });
  const scrolled = useSharedValue(100); // the header looks the same wherever the content is
  // The button also needs EditNavigation to be registered, since an app may come without that
  // screen.
  const mayEdit = isOwnAccount && !props.hideEditButton && hasScreen('EditNavigation');
  // In the header's props the caller's values override the built ones, but alwaysShowHeaderRight
  // and headerRight come last and cannot be replaced from outside.
  return (
    <View style={styles.screen}>
      {props.hideNavigationHeader ? null : (
        <ScrollHeader
          navigation={navigation}
          screenTitle={screenTitle}
          scrollY={scrolled}
          headerProps={{
            ...headerProps,
            ...props.headerProps,
            alwaysShowHeaderRight: true,
            headerRight: mayEdit ? <EditButton navigation={navigation} /> : null,
          }}
        />
      )}
      <Xprofile navigation={navigation} profileUser={user} isOwnAccount={isOwnAccount} />
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  edit: { minWidth: 44, minHeight: 44, alignItems: 'center', justifyContent: 'center' },
});
