/*
 * Provides the two-sided bottom bar of the study screens and the buttons that go into it. StudyBar
 * gives both sides equal width and wraps the onward side in AuthWrapper, while the way back stays
 * outside it. StepButton and PreviousButton share one button style, so they keep the same minimum
 * height side by side.
 */
import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { t } from '@/config/languages/i18n';
import { labelTextScale } from '@/config/theme/dimensions';
import { BottomBar } from '@/kits/courses/BottomBar';
import { useTheme } from '@/store/useTheme';
import { AppButton } from '@/ui/buttons/AppButton';
import { AuthWrapper } from '@/ui/guests/AuthWrapper';
import { Icon } from '@/ui/icons/Icon';

interface ButtonProps {
  label: string;
  onPress(): void;
  isSecondary?: boolean;
  isOnward?: boolean; // with an arrow
  loading?: boolean;
  disabled?: boolean;
}

/**
 * A loading button is also disabled, so a second press can't send the same request twice. The
 * arrow is left out while loading and comes back afterwards if isOnward is set.
 */
export function StepButton({ label, isOnward, loading, disabled, isSecondary, onPress }: ButtonProps) {
  const { global, colors } = useTheme();
  return (
    <AppButton
      global={global}
      accessibilityLabel={label}
      isSecondary={isSecondary}
      loading={loading}
      disabled={disabled || loading}
      onPress={onPress}
      style={styles.button}
    >
      <Text
        maxFontSizeMultiplier={labelTextScale}
        style={[
          global.primaryButtonColorText,
          isSecondary ? global.buttonSecondaryLabel : global.primaryButtonColor,
          styles.label,
        ]}
      >
        {label}
      </Text>
      {isOnward && !loading ? (
        <Icon fontIconName="angle-right" weight={400} size={24} tintColor={colors.primaryButtonColor} />
      ) : null}
    </AppButton>
  );
}

/**
 * Its arrow stands before the text, the mirror of StepButton, and it has the secondary look
 * throughout.
 */
export function PreviousButton({ onPress }: { onPress(): void }) {
  const { global, colors } = useTheme();
  const label = t('course:previousButtonText');
  return (
    <AppButton global={global} isSecondary accessibilityLabel={label} onPress={onPress} style={styles.button}>
      <Icon fontIconName="angle-left" weight={400} size={24} tintColor={colors.secondaryButtonColor} />
      <Text maxFontSizeMultiplier={labelTextScale} style={[global.buttonSecondaryLabel, styles.label]}>
        {label}
      </Text>
    </AppButton>
  );
}

/**
 * Whatever is passed as left stays usable for guests, because AuthWrapper surrounds the children
 * alone.
 */
interface Props {
  left: ReactNode;
  isForMembers?: boolean; // guests are asked to sign in
  children: ReactNode;
}

/** The way back on one side, the next step on the other. */
export const StudyBar = ({ left, isForMembers = false, children }: Props) => (
  <BottomBar>
    <View style={styles.side}>{left}</View>
    <View style={styles.side}>
      <AuthWrapper actionOnGuestLogin={isForMembers ? 'showAuthScreen' : null}>{children}</AuthWrapper>
    </View>
  </BottomBar>
);

/**
 * flexShrink lets a long translated label give way to the arrow beside it.
 */
const styles = StyleSheet.create({
  side: { flex: 1 },
  button: { flexGrow: 1, minHeight: 44, paddingHorizontal: 8 }, // a small phone has 135 points for it
  label: { flexShrink: 1, textAlign: 'center' },
});
