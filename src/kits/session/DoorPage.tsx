import type { ComponentProps, ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { sourceFromConfigImage } from '@/config/images';
import { correctBottomSafeArea } from '@/config/theme/safeAreas';
import { getExternalCodeSetup } from '@/hooks/registry';
import { useScreenProps } from '@/navigation/screenProps';
import type { ScreenNavigation } from '@/navigation/types';
import { useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { KeyboardAwareScrollView } from '@/ui/KeyboardAwareScrollView';

import type { AuthModalProps } from './authModal';
import { DoorBar } from './DoorBar';
import { doorColumn } from './doorColumn';
import { LoginBackground } from './LoginBackground';

interface Props {
  navigation: ScreenNavigation;
  title: string;
  isSignUp?: boolean; // in the colours and over the picture of the sign-up
  look?: { backgroundColor: string; textColor: string }; // in place of the sign-in's colours
  onBack?(): void;
  footer: ReactNode; // stands at the bottom of the page
  scrolling?: ComponentProps<typeof KeyboardAwareScrollView>;
  children: ReactNode;
}

/** A short page before the sign-in: way back, title, a field or two, and the button that sends them. */
export function DoorPage(props: Props) {
  const { navigation, title, isSignUp = false, look, onBack, footer, scrolling, children } = props;
  const { global, colors } = useTheme();
  const insets = useSafeAreaInsets();
  const config = useAppSelector(state => state.config);
  const authModal = useScreenProps().authModal as AuthModalProps | undefined;
  const own = getExternalCodeSetup().cssApi.customColors;
  const { backgroundColor, textColor } =
    look ??
    (isSignUp
      ? { backgroundColor: own.regBg ?? colors.regBg, textColor: colors.regTextColor }
      : { backgroundColor: own.authBg ?? colors.authBg, textColor: colors.authTextColor });
  const picture = isSignUp ? config.register_background_img : config.login_background_img;
  return (
    <View style={[styles.page, { backgroundColor }]}>
      <LoginBackground
        source={sourceFromConfigImage(picture)}
        textColor={textColor}
        isCalm={isSignUp || Boolean(look)}
      />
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
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1 },
  content: { ...doorColumn(20), paddingTop: 30 },
  title: { textAlign: 'center', marginBottom: 15 },
  footer: { flexGrow: 1, justifyContent: 'flex-end', paddingTop: 30 },
});
