/*
 * Chooses, from the sign-in state in the store and the requested action, between the children,
 * nothing, a user button, and the children under a GuestGuard. Except for 'unhide', only a state
 * of exactly false makes a guest: while it is undefined the children show as they do for members.
 */
import { Children, type ReactNode } from 'react';
import { StyleSheet } from 'react-native';

import { t } from '@/config/languages/i18n';
import { useAuthModal } from '@/navigation/modalContext';
import { useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';

import { IconButton } from '../buttons/IconButton';
import { GuestGuard } from './GuestGuard';

/** What a guest sees, and what a guest's tap does. Null shows the children to everybody. */
export type GuestAction =
  | 'showAuthScreen'
  | 'showUserIconPressAuthScreen'
  | 'handled'
  | 'hide'
  | 'unhide'
  | 'showAlways'
  | null;

interface Props {
  /**
   * Left out, it means 'showAuthScreen'; null stays null, since a default replaces only undefined.
   */
  actionOnGuestLogin?: GuestAction;
  handledOnPressHandler?: () => void;
  children?: ReactNode;
}

const userIcon = { fontIconName: 'user', weight: 300 };

function UserButton({ onPress }: { onPress(): void }) {
  const { colors } = useTheme();
  return (
    <IconButton
      icon={userIcon}
      accessibilityLabel={t('login:login')}
      tintColor={colors.primaryColor}
      style={{ width: 20, height: 20 }}
      pressHandler={onPress}
      touchableStyle={[
        styles.userButton,
        { borderColor: colors.borderColor, backgroundColor: colors.bodyFrontBg },
      ]}
    />
  );
}

/** Keeps members-only controls from guests. */
export function AuthWrapper({
  actionOnGuestLogin = 'showAuthScreen',
  handledOnPressHandler,
  children,
}: Props) {
  const isLoggedIn = useAppSelector(state => state.auth?.isLoggedIn);
  const { showModal } = useAuthModal();
  // Has to come before the next test, which would hand members the children. While the state is
  // undefined they still show.
  if (actionOnGuestLogin === 'unhide') return isLoggedIn === true ? null : children;
  if (isLoggedIn !== false || actionOnGuestLogin === null || actionOnGuestLogin === 'showAlways')
    return children;
  if (actionOnGuestLogin === 'hide') return null;
  // Comes before the check for empty children, so guests get the button even where there is no
  // control to replace.
  if (actionOnGuestLogin === 'showUserIconPressAuthScreen') return <UserButton onPress={showModal} />;
  // toArray drops null, undefined and booleans, so a child of false counts as none.
  if (Children.toArray(children).length === 0) return null; // a reader must not stop at nothing
  // With 'handled' and no handler the guard still holds the press back, and nothing follows.
  return (
    <GuestGuard onPress={actionOnGuestLogin === 'handled' ? handledOnPressHandler : showModal}>
      {children}
    </GuestGuard>
  );
}

const styles = StyleSheet.create({
  userButton: {
    width: 32,
    height: 32,
    borderRadius: 16,
    borderWidth: 0.5,
    marginEnd: 2,
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
  },
});
