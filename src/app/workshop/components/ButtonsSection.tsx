/*
 * Draws the button components in several states, together with a header. They share one press
 * handler, and the counter at the top shows whether a press got through. The two back buttons are
 * called as plain functions rather than rendered as components, and get a small navigation object
 * whose dispatch and goBack count as presses too.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { useTheme } from '@/store/useTheme';
import { AppButton } from '@/ui/buttons/AppButton';
import { AppPressable } from '@/ui/buttons/AppPressable';
import { backButton } from '@/ui/buttons/backButton';
import { backButtonProfile } from '@/ui/buttons/backButtonProfile';
import { BottomSheetCloseButton } from '@/ui/buttons/BottomSheetCloseButton';
import { IconButton } from '@/ui/buttons/IconButton';
import { Header } from '@/ui/header/Header';

import { Section } from './Section';

/**
 * Much longer than the other labels, to show what a button does with text that may not fit on one
 * line.
 */
const longLabel = 'Ask the organisers of this group to let me in, please';

export function ButtonsSection() {
  const { global, colors } = useTheme();
  const [count, setCount] = useState(0);
  // The updater form counts from the latest value, so two presses before the next render add 2 and
  // not 1.
  const press = () => setCount(before => before + 1);
  // getState reports two routes, as a stack would with a screen to go back to. The entries are
  // bare numbers, so code that reads a route's name or key would find nothing.
  const navigation = { dispatch: press, goBack: press, getState: () => ({ routes: [0, 1] }) };
  // Spread before the other props of an IconButton, so a prop written after it wins: the third
  // button replaces tintColor with #fff.
  const common = { pressHandler: press, accessibilityLabel: 'Like', tintColor: colors.headingsColor };
  return (
    <Section title="Buttons and header">
      <Text style={global.text}>Pressed {count} times</Text>
      <AppButton global={global} label="Save" onPress={press} />
      <AppButton global={global} label="Not now" isSecondary onPress={press} />
      <AppButton global={global} label="Saving" loading onPress={press} />
      <AppButton global={global} label="Can’t be pressed" disabled onPress={press} />
      <AppButton global={global} label={longLabel} onPress={press} />
      <View style={styles.row}>
        <IconButton {...common} fontIconName="heart" />
        <IconButton {...common} fontIconName="heart" loading />
        <IconButton {...common} fontIconName="heart" tintColor="#fff" size={20} withUnderlay />
        <IconButton {...common} fontIconName="heart" size={20} withUnderlay underlayTheme="light" />
        <IconButton {...common} fontIconName="heart" renderText={() => <Text style={global.text}>12</Text>} />
        <BottomSheetCloseButton colors={colors} onClose={press} />
        <AppPressable onPress={press} underlayColor={colors.highlightColor} style={styles.pressable}>
          <Text style={global.text}>Hold me</Text>
        </AppPressable>
      </View>
      <Header
        global={global}
        headerBgColor={colors.headerBg}
        headerLeft={backButton({ navigation, headerColor: colors.headerIconColor, text: 'Groups' })}
        headerTitle={
          <Text numberOfLines={1} style={global.headerTitle}>
            Photography
          </Text>
        }
        headerRight={<IconButton {...common} fontIconName="search" size={24} />}
      />
      {backButtonProfile({ navigation, global, name: 'Maya Lindqvist', styles: styles.start })}
    </Section>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 8 },
  pressable: { padding: 12, borderRadius: 8 },
  start: { alignSelf: 'flex-start' },
});
