/*
 * Draws the header and body shared by editing pages, holding no state of its own: the caller
 * passes in what is loaded, what is running and what the buttons do. On the left stands either a
 * cancel button or the way back, on the right the save button. The body shows one of three things,
 * tried in this order: the children once there is something to edit, a failure with a retry, or a
 * spinner.
 */
import type { ReactNode } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';

import { inWords, t } from '@/config/languages/i18n';
import type { ScreenNavigation } from '@/navigation/types';
import { useTheme } from '@/store/useTheme';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { backButton } from '@/ui/buttons/backButton';
import { BarText } from '@/ui/header/BarText';
import { BarTitle } from '@/ui/header/BarTitle';
import { Header } from '@/ui/header/Header';
import { SaveButton } from '@/ui/header/SaveButton';
import { ListFailure } from '@/ui/lists/ListFailure';

interface Props {
  navigation: ScreenNavigation;
  /**
   * The label goes through inWords before it is shown, so callers pass a key such as
   * 'profile:save'.
   */
  action: { label: string; onPress(): void };
  cancel?: () => void; // in place of the way back
  /**
   * Keeps the save button in the header, in its saving state, even while isKnown is false.
   */
  isBusy: boolean;
  /**
   * Outranks retry: with both given, the inputs stay on screen and no failure is shown.
   */
  isKnown: boolean; // there is something to edit
  retry?: () => void; // after it couldn't be loaded
  children: ReactNode;
}

/** A page of the profile's editor. */
export function EditingFrame({ navigation, action, cancel, isBusy, isKnown, retry, children }: Props) {
  const { global, colors } = useTheme();
  const headerColor = colors.headerIconColor;
  return (
    <View style={global.container}>
      <Header
        global={global}
        style={global.headerBorder}
        headerLeft={
          cancel ? (
            <AppTouchableOpacity role="button" onPress={cancel} style={styles.button}>
              <BarText style={global.headerTextButton}>{t('common:cancel')}</BarText>
            </AppTouchableOpacity>
          ) : (
            backButton({ navigation, headerColor, text: t('common:back') })
          )
        }
        headerTitle={<BarTitle>{t('profile:editXprofile')}</BarTitle>}
        headerRight={
          isBusy || isKnown ? (
            <SaveButton label={inWords(action.label)} isSaving={isBusy} save={action.onPress} />
          ) : null
        }
      />
      {isKnown ? (
        children
      ) : retry ? (
        <ListFailure t={t} onRetry={retry} />
      ) : (
        <ActivityIndicator size="large" color={colors.textIconColor} style={styles.waiting} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  button: { minWidth: 44, minHeight: 44, alignItems: 'center', justifyContent: 'center' },
  waiting: { flex: 1 },
});
