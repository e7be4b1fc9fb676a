/*
 * Shows a row with an action sheet, a button for a toast and a modal window. The sheet is driven
 * by a list of specs, each with other options, such as a prompt, a switch, an inactive entry or a
 * confirmation. The window is controlled from here: isOpen is the only state, and both the Close
 * button and the modal's own close request set it to false.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import face from '@/assets/img/small-logo.png';
import { t } from '@/config/languages/i18n';
import { useTheme } from '@/store/useTheme';
import type { ActionButtonSpec } from '@/ui/actions/actionButtonSpec';
import { ActionSheetButton } from '@/ui/actions/ActionSheetButton';
import { AppButton } from '@/ui/buttons/AppButton';
import { glyph } from '@/ui/icons/glyph';
import { AppModal } from '@/ui/modals/AppModal';
import { tell } from '@/ui/toasts/tell';

import { Section } from './Section';

export function ActionsSection() {
  const { global, colors } = useTheme();
  const [isOpen, setOpen] = useState(false);
  // Spread into a spec, this adds a doFunction that calls tell with the given text, so three of
  // the actions answer with a message of their own: Saved, Edited and Deleted.
  const say = (text: string) => ({ doFunction: () => tell(text), useDispatch: false });
  // Labels and prompts are translation keys, such as common:done, while the texts given to say are
  // plain. The switch and the inactive entry carry no doFunction.
  const actions: ActionButtonSpec[] = [
    { label: 'common:done', icon: glyph('bookmark'), ...say('Saved'), highlight: true },
    { label: 'common:edit', icon: glyph('edit'), promptMessage: 'common:edit', ...say('Edited') },
    { label: 'common:options', icon: glyph('bell'), hasSwitch: true, switchState: true },
    { label: 'common:close', icon: glyph('lock'), isInactive: true },
    {
      label: 'common:delete',
      icon: glyph('trash'),
      danger: true,
      confirmMessage: 'common:delete',
      ...say('Deleted'),
    },
  ];
  return (
    <Section title="Actions and messages">
      <View style={styles.item}>
        <Text style={global.text}>An item with actions</Text>
        <ActionSheetButton
          actionButtons={actions}
          object={{ id: 1 }}
          headerProps={{ avatarSource: face, title: 'Maya &amp; friends', description: 'Three members' }}
          withCancelButton
          {...{ global, colors, t }}
        />
      </View>
      <AppButton global={global} isSecondary label="Show a toast" onPress={() => tell('Hello there')} />
      <AppButton global={global} isSecondary label="Open a window" onPress={() => setOpen(true)} />
      <AppModal visible={isOpen} onRequestClose={() => setOpen(false)}>
        <View style={[styles.window, { backgroundColor: colors.bodyFrontBg }]}>
          <Text style={global.text}>Swipe down, or press the back key.</Text>
          <AppButton global={global} label="Close" onPress={() => setOpen(false)} />
        </View>
      </AppModal>
    </Section>
  );
}

const styles = StyleSheet.create({
  item: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  window: {
    marginTop: 120,
    flex: 1,
    padding: 24,
    gap: 24,
    borderTopStartRadius: 16,
    borderTopEndRadius: 16,
  },
});
