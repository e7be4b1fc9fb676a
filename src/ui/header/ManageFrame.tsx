/*
 * Frames an editing screen with a header and puts the screen's content below it. Labels pass
 * through inWords here, so callers may hand over text keys. The action goes in as headerRight,
 * where Header measures it, so a longer label or a spinner moves the title's margins along.
 */
import type { ReactNode } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';

import { inWords } from '@/config/languages/i18n';
import type { ScreenNavigation } from '@/navigation/types';
import { useTheme } from '@/store/useTheme';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { backButton } from '@/ui/buttons/backButton';
import { Header } from '@/ui/header/Header';

import { BarText } from './BarText';
import { BarTitle } from './BarTitle';

interface Props {
  navigation: ScreenNavigation;
  title: string;
  backLabel?: string;
  /**
   * It wins over backLabel and skips inWords, so a name is shown just as it is. With neither
   * given, the text is 'common:back'.
   */
  backName?: string; // ready to show, such as a member's name
  /**
   * isDim changes the label's colour alone, and isBusy adds a spinner before it. onPress is handed
   * on in both states, so the caller decides what a press then does.
   */
  action?: { label: string; onPress(): void; isDim?: boolean; isBusy?: boolean };
  children: ReactNode;
}

/** A screen on which something is changed: the way back, a title, and what ends the work. */
export function ManageFrame({ navigation, title, backLabel, backName, action, children }: Props) {
  const { global, colors } = useTheme();
  return (
    <View style={global.container}>
      <Header
        global={global}
        style={global.headerBorder}
        headerLeft={backButton({
          navigation,
          headerColor: colors.headerIconColor,
          text: backName ?? inWords(backLabel ?? 'common:back'),
        })}
        headerTitle={<BarTitle>{inWords(title)}</BarTitle>}
        headerRight={
          action ? (
            <AppTouchableOpacity
              accessibilityLabel={inWords(action.label)}
              aria-busy={action.isBusy}
              onPress={action.onPress}
              style={styles.action}
            >
              {action.isBusy ? <ActivityIndicator size="small" color={colors.headerIconColor} /> : null}
              <BarText
                style={[global.headerTextButton, action.isDim && { color: colors.headerRestingColor }]}
              >
                {inWords(action.label)}
              </BarText>
            </AppTouchableOpacity>
          ) : null
        }
      />
      {children}
    </View>
  );
}

/**
 * The least size of 44 keeps a short label easy to hit, and flex-end holds it to the bar's end.
 */
const styles = StyleSheet.create({
  action: {
    minWidth: 44,
    minHeight: 44,
    paddingEnd: 6,
    gap: 6,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'flex-end',
  },
});
