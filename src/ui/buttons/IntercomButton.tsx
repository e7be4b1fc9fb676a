/*
 * Shows a floating round button that opens Intercom's composer, provided the build has Intercom
 * enabled. The exported component checks the build, the next one gathers the safe area insets and
 * the customer's component, and HookComponent receives that together with the default button.
 */
import { memo } from 'react';
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { type EdgeInsets, useSafeAreaInsets } from 'react-native-safe-area-context';

import { buildConfig } from '@/config/build/buildConfig';
import { isIntercomEnabled } from '@/config/build/predicates';
import { t } from '@/config/languages/i18n';
import { correctBottomSafeArea } from '@/config/theme/safeAreas';
import { HookComponent } from '@/hooks/HookComponent';
import { getExternalCodeSetup } from '@/hooks/registry';
import { device } from '@/platform/device';
import { intercom } from '@/platform/intercom';

import { Icon } from '../icons/Icon';
import { AppTouchableOpacity } from './AppTouchableOpacity';
import { aboveEdge } from './intercomRoom';

interface Props {
  style?: StyleProp<ViewStyle>; // laid over the usual place
}

function DefaultButton({ style, insets }: Props & { insets: EdgeInsets }) {
  // The bottom inset is added on iOS alone; elsewhere the distance is aboveEdge. The caller's
  // style follows in the list, so its own bottom replaces this one.
  const bottom = aboveEdge + (device.os === 'ios' ? correctBottomSafeArea(insets.bottom) : 0);
  return (
    <AppTouchableOpacity
      aria-label={t('intercom:open')}
      onPress={() => intercom.openComposer()}
      style={[styles.button, { bottom }, style]}
    >
      <Icon fontIconName="brand-intercom" weight={300} size={30} tintColor="#fff" />
    </AppTouchableOpacity>
  );
}

/**
 * A component of its own, so that the insets hook runs just where Intercom is enabled, without a
 * conditional hook call.
 */
function PlacedButton({ style }: Props) {
  const insets = useSafeAreaInsets();
  return (
    <HookComponent
      Custom={getExternalCodeSetup().configApi.IntercomButton}
      Default={DefaultButton}
      style={style}
      insets={insets}
      isEnabled
    />
  );
}

/** Floats over a screen and lets the member write to the site's team, where the build has Intercom. */
export const IntercomButton = memo(function IntercomButton({ style }: Props) {
  // The memo compares style by identity: a style object made anew in the parent's render draws the
  // button again.
  return isIntercomEnabled(buildConfig) ? <PlacedButton style={style} /> : null;
});

const styles = StyleSheet.create({
  button: {
    position: 'absolute',
    right: 20,
    zIndex: 10,
    width: 60,
    height: 60,
    borderRadius: 30,
    alignItems: 'center',
    justifyContent: 'center',
    // oxlint-disable-next-line app/no-raw-colors -- Intercom’s own
    backgroundColor: '#EB675E',
  },
});
