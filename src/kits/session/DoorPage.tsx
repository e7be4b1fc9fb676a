/*
 * Lays out a page of the sign-in flow: background, bar with the way back, and a scrolling column
 * of title, content and footer. The same page works on its own or inside the sign-in sheet, and
 * the screen props tell which. In the sheet, the sheet's own bottom padding is used and its close
 * button is drawn last, over the rest.
 */
import type { ComponentProps, ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { correctBottomSafeArea } from '@/config/theme/safeAreas';
import { useScreenProps } from '@/navigation/screenProps';
import type { ScreenNavigation } from '@/navigation/types';
import { useTheme } from '@/store/useTheme';
import { KeyboardAwareScrollView } from '@/ui/KeyboardAwareScrollView';

import type { AuthModalProps } from './authModal';
import { DoorBar } from './DoorBar';
import { doorColumn } from './doorColumn';
import { DoorGround, type DoorLook, useDoorColors } from './DoorGround';

interface Props extends DoorLook {
  navigation: ScreenNavigation;
  title: string;
  onBack?(): void;
  footer: ReactNode; // stands at the bottom of the page
  /**
   * Spread before the page's own props, so a showsVerticalScrollIndicator or contentContainerStyle
   * given here has no effect.
   */
  scrolling?: ComponentProps<typeof KeyboardAwareScrollView>;
  children: ReactNode;
}

/** A short page before the sign-in: way back, title, a field or two, and the button that sends them. */
export function DoorPage(props: Props) {
  const { navigation, title, isSignUp, look, onBack, footer, scrolling, children } = props;
  const { global } = useTheme();
  // Counts only outside the sheet: the 20 points belong to the fallback, since + binds tighter
  // than ??. A bottomPaddingFix of 0 is kept.
  const insets = useSafeAreaInsets();
  const authModal = useScreenProps().authModal as AuthModalProps | undefined;
  // DoorGround gets the same isSignUp and look, so title, back button and background come from one
  // set of colours.
  const { textColor } = useDoorColors({ isSignUp, look });
  return (
    <DoorGround isSignUp={isSignUp} look={look}>
      <DoorBar navigation={navigation} color={textColor} isInSheet={Boolean(authModal)} onBack={onBack} />
      <KeyboardAwareScrollView
        {...scrolling}
        showsVerticalScrollIndicator={false}
        contentContainerStyle={[
          styles.content,
          { paddingBottom: authModal?.bottomPaddingFix ?? correctBottomSafeArea(insets.bottom) + 20 },
        ]}
      >
        <Text role="heading" style={[global.signUpTitle, styles.title, { color: textColor }]}>
          {title}
        </Text>
        {children}
        <View style={styles.footer}>{footer}</View>
      </KeyboardAwareScrollView>
      {authModal?.renderCloseButton(undefined, textColor)}
    </DoorGround>
  );
}

/**
 * doorColumn(20) caps the column at 460 + 2 * 20 = 500 points, padding included. Content and
 * footer both grow, which pushes the footer's button to the bottom of a short page; on a long one
 * it follows the content.
 */
const styles = StyleSheet.create({
  content: { ...doorColumn(20), paddingTop: 30 },
  title: { textAlign: 'center', marginBottom: 15 },
  footer: { flexGrow: 1, justifyContent: 'flex-end', paddingTop: 30 },
});
