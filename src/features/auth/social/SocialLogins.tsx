/*
 * Shows a button for each social provider that both the site and the build offer, with a divider
 * beside them. A tap first asks the caller's permission, then loads the sign-in flows, runs the
 * one for that provider and hands its result to socialLoginRequested. The service state names the
 * provider at work: it marks that button busy and disables the whole set until the attempt ends. A
 * member who backs out sees nothing more, while other failures raise an alert.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { shallowEqual } from 'react-redux';

import { isColorDark, shadeColor } from '@/common/colors';
import type { TextKey } from '@/common/text';
import { buildConfig } from '@/config/build/buildConfig';
import { isTestApp } from '@/config/build/predicates';
import { t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import { FontWeights } from '@/config/theme/fontWeights';
import { useWindowWidth } from '@/config/theme/windowSize';
import { HookComponent } from '@/hooks/HookComponent';
import { getExternalCodeSetup } from '@/hooks/registry';
import type { SocialLoginResult } from '@/kits/session/sessionActions';
import { dialogs } from '@/platform/dialogs';
import { useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { Icon } from '@/ui/icons/Icon';

import { getSocialIcon, getSocialProviders, type SocialProvider } from './providers';

interface Props {
  isSignUp?: boolean;
  /**
   * Gets what the flow returned; a cancelled or failed flow doesn't reach it.
   */
  socialLoginRequested(result: SocialLoginResult): void;
  isSocialLoginAllowed?(): boolean; // asked before a provider is
}

/**
 * Full labels, which screen readers need because the buttons often show an icon alone. The Record
 * type makes a provider without a label a type error.
 */
const names: Readonly<Record<SocialProvider, TextKey>> = {
  google: 'login:loginGoogle',
  facebook: 'login:loginFacebook',
  twitter: 'login:loginTwitter',
  linkedin: 'login:loginLinkedIn',
  apple: 'login:loginApple',
  microsoft: 'login:loginMicrosoft',
};

interface DividerProps {
  borderColor: string;
  textColor: string;
  label: string;
}

function DividerWithTextComponent({ borderColor, textColor, label }: DividerProps) {
  const { global } = useTheme();
  // The same element stands on both sides of the label; equal flex keeps the label in the middle.
  const line = <View style={[styles.line, { backgroundColor: borderColor }]} />;
  return (
    <View style={styles.divider}>
      {line}
      <Text style={[global.regularText, styles.dividerText, { color: textColor }]}>{label}</Text>
      {line}
    </View>
  );
}

const small = 50; // points
const gap = 10;

/** Many small buttons stand in two rows where one is too narrow. */
function toRows(providers: readonly SocialProvider[], width: number) {
  // Four providers need 4 * 50 + 3 * 10 + 60 = 290 points. On a width of 280 they split into three
  // and one, on 320 they stay in one row. Up to three are never split, since their buttons stretch
  // instead of having a fixed width.
  const needed = providers.length * small + (providers.length - 1) * gap + 60;
  return providers.length >= 4 && needed > width ? [providers.slice(0, 3), providers.slice(3)] : [providers];
}

/** Signing in with an account that the member has elsewhere. */
export function SocialLogins({ isSignUp = false, socialLoginRequested, isSocialLoginAllowed }: Props) {
  const { global, colors } = useTheme();
  const width = useWindowWidth();
  const [service, setService] = useState<SocialProvider>();
  // The selector builds a new array at each call, so without shallowEqual every change in the
  // store would render this again.
  const providers = useAppSelector(state => getSocialProviders(state, buildConfig), shallowEqual);
  // Stands below the hooks, which must run in the same order at each render; a new hook belongs
  // above it.
  if (providers.length === 0) return null;

  const signIn = async (provider: SocialProvider) => {
    // Comes before the state is set, so a refusal leaves the buttons as they were.
    if (isSocialLoginAllowed && !isSocialLoginAllowed()) return;
    setService(provider);
    try {
      // Loaded at the tap, so showing the buttons doesn't need the flows. Inside the try, a failed
      // load ends in the same alert as a failed sign-in.
      const { flows } = await import('./flows');
      socialLoginRequested(await flows[provider](buildConfig));
    } catch (error) {
      const { code, message } = error as { code?: unknown; message?: string };
      // CANCELED is the code that rejectLoginProcess throws when the member backs out, and needs
      // no alert. Only test apps show the technical message.
      if (code !== 'CANCELED')
        dialogs.alert(t('login:failModalTitle'), isTestApp() ? message : '', [
          { text: t('login:failModalOk') },
        ]);
    } finally {
      // Runs after success, cancel and failure alike; otherwise the buttons would stay disabled.
      setService(undefined);
    }
  };
  const textColor = isSignUp ? colors.regTextColor : colors.authTextColor;
  const divider = (
    <HookComponent
      Custom={getExternalCodeSetup().authApi.DividerWithText}
      Default={DividerWithTextComponent}
      borderColor={shadeColor(textColor, 0.4)}
      textColor={textColor}
      label={t(isSignUp ? 'signup:orSignupWith' : 'login:orContinueWith')}
    />
  );
  const isDark = isColorDark(colors.bodyFrontBg);
  // The number of providers decides the look: one has its full label, two have short names, three
  // are wide with icons alone, and from four on they are squares of 50 points. Logos without a
  // colour of their own take the text colour on a dark background and black on a light one.
  const button = (provider: SocialProvider) => {
    const { icon, color, name } = getSocialIcon(provider);
    return (
      <AppTouchableOpacity
        key={provider}
        role="button"
        aria-label={t(names[provider])}
        aria-busy={service === provider}
        disabled={service !== undefined}
        onPress={() => void signIn(provider)}
        style={[
          styles.button,
          providers.length < 4 ? styles.wide : styles.small,
          { borderColor: colors.borderColor, backgroundColor: colors.bodyFrontBg },
        ]}
      >
        <Icon
          icon={icon}
          size={25}
          tintColor={color ?? (isDark ? colors.textColor : '#000')}
          rtlStyleFix="handled"
        />
        {providers.length < 3 ? (
          <Text numberOfLines={1} style={[global.itemTitle, styles.label]}>
            {providers.length === 1 ? t(names[provider]) : name}
          </Text>
        ) : null}
      </AppTouchableOpacity>
    );
  };
  // At sign-up the divider follows the buttons, at login it leads them.
  return (
    <View style={styles.block}>
      {isSignUp ? null : divider}
      <View style={styles.rows}>
        {toRows(providers, width).map(row => (
          <View key={row[0]} style={styles.row}>
            {row.map(button)}
          </View>
        ))}
      </View>
      {isSignUp ? divider : null}
    </View>
  );
}

/**
 * The button size and the row gap use the same constants as toRows, so its sum keeps matching what
 * is drawn.
 */
const styles = StyleSheet.create({
  block: { marginVertical: 20, gap: 20 },
  divider: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center' },
  line: { flex: 1, minWidth: 12, height: 1 },
  dividerText: { flexShrink: 1, textAlign: 'center', marginHorizontal: 10 },
  rows: { gap: GUTTER },
  row: { flexDirection: 'row', justifyContent: 'center', gap },
  button: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    height: small,
    borderRadius: 10,
    borderWidth: 1,
  },
  wide: { flex: 1, paddingHorizontal: 8 },
  small: { width: small },
  label: { flexShrink: 1, fontWeight: FontWeights.bold },
});
