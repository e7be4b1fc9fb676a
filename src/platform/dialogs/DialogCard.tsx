/*
 * Draws one dialog, be it an alert, a question with a text field, a dialog with its own content or
 * a sheet of choices. The request decides shape, buttons and ways out; the card adds the typed
 * text and the layout. Buttons, the back key and taps beside the card all end in `closeDialog`
 * with the dialog's id. The list of open dialogs lives outside, so the card never hides itself.
 */
import { useEffect, useId, useState } from 'react';
import { Pressable, ScrollView, StyleSheet, Text, TextInput, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { backKey } from '../backKey';
import { useEffectEvent } from '../useEffectEvent';
import { Layer } from './Layer';
import { type Colors, sheetEdge, styles, useSystemColors } from './looks';
import { closeDialog, type Dialog, type DialogAction } from './requests';

const shortRow = 22; // letters that two buttons beside each other have room for

function Action(props: {
  action: DialogAction;
  colors: Colors;
  tint?: string;
  /**
   * The position in a row of two; left out when buttons are stacked.
   */
  place?: 0 | 1;
  press(): void;
}) {
  // The tint falls back to the accent colour. For the label, the action's own colour goes first,
  // then the danger colour, then the tint.
  const { action, colors, tint = colors.accent, place, press } = props;
  const isDanger = action.style === 'destructive';
  return (
    <Pressable
      role="button"
      onPress={press}
      style={({ pressed }) => [
        styles.action,
        place !== undefined && styles.half,
        place === 1 && styles.second,
        { borderColor: colors.line },
        pressed && { backgroundColor: colors.pressed },
      ]}
    >
      <Text
        style={[
          styles.actionText,
          { color: action.color ?? (isDanger ? colors.danger : tint) },
          action.style !== 'cancel' && styles.strong,
        ]}
      >
        {action.text}
      </Text>
    </Pressable>
  );
}

function Heading({ dialog, messageId, colors }: { dialog: Dialog; messageId: string; colors: Colors }) {
  const { title, message, shape } = dialog;
  // An empty title or message counts as missing; with neither, no empty scroll area is left above
  // the buttons.
  if (!title && !message) return null;
  return (
    <ScrollView
      keyboardShouldPersistTaps="handled"
      style={[styles.heading, shape === 'sheet' ? styles.rigid : styles.pliant]}
      contentContainerStyle={styles.headingContent}
    >
      {title ? (
        <Text role="heading" style={[styles.title, { color: colors.text }]}>
          {title}
        </Text>
      ) : null}
      {message ? (
        <Text id={messageId} style={[styles.message, { color: colors.soft }]}>
          {message}
        </Text>
      ) : null}
    </ScrollView>
  );
}

/** One dialog over everything that is open. `isCovered`: another one lies above it. */
export function DialogCard({ dialog, isCovered }: { dialog: Dialog; isCovered: boolean }) {
  const { id, shape, title, message, field, content, actions, tint } = dialog;
  const colors = useSystemColors();
  const { top, bottom } = useSafeAreaInsets();
  // Ties the message to the dialog, so that screen readers can read it as the description.
  const messageId = useId();
  // `initial` counts only when the card mounts. The host keys cards by dialog id, so another
  // dialog doesn't inherit this text.
  const [text, setText] = useState(field?.initial ?? '');
  // Every action receives the typed text, and one without `run` just closes. Submitting the text
  // field presses the last action in the list, so the confirming one belongs there.
  const press = (action: DialogAction) => closeDialog(id, () => action.run?.(text));

  // Reads the dialog as it is when the key is pressed, so the subscription below needn't depend on
  // it.
  const goBack = useEffectEvent(() => {
    if (dialog.back) closeDialog(id, dialog.back);
    return true; // a dialog that can't be dismissed keeps the key to itself
  });
  // Only the uppermost card listens for the back key. Being covered ends the subscription, and
  // being uncovered starts a new one.
  useEffect(() => (isCovered ? undefined : backKey.subscribe(() => goBack())), [isCovered]);

  const isSheet = shape === 'sheet';
  // On a sheet the cancel action gets a card of its own below the others; elsewhere it stays among
  // the buttons.
  const cancel = isSheet ? actions.find(action => action.style === 'cancel') : undefined;
  // Compares the action itself, not its style, so a second cancel action on a sheet would stay in
  // the list.
  const listed = actions.filter(action => action !== cancel);
  // "No" and "Yes" have 5 letters together and stand side by side. Two labels of 12 letters each
  // make 24, more than 22, and are stacked, as are one button, three buttons and every sheet.
  const isRow =
    !isSheet && listed.length === 2 && listed.map(({ text: label }) => label).join('').length <= shortRow;
  const card = [styles.card, { backgroundColor: colors.card }];
  // A choice fills the screen from below; on Android that reaches under the system's bars.
  const free = isSheet && { paddingTop: sheetEdge + top, paddingBottom: sheetEdge + bottom };
  // The sheet is tested first: a field or content changes the place only of other shapes.
  const place = isSheet ? styles.low : field || content ? styles.high : styles.middle;

  return (
    <Layer isCovered={isCovered} isDialog style={[styles.backdrop, place, free]}>
      <Pressable
        testID="beside"
        aria-hidden
        focusable={false}
        tabIndex={-1}
        style={StyleSheet.absoluteFill}
        onPress={() => dialog.beside && closeDialog(id, dialog.beside)}
      />
      <View
        role={isSheet || field || content ? 'dialog' : 'alertdialog'}
        aria-modal
        aria-label={title}
        {...(message ? { 'aria-describedby': messageId } : undefined)}
        style={[styles.group, isSheet && styles.wide]}
      >
        <View style={card}>
          <Heading dialog={dialog} messageId={messageId} colors={colors} />
          {field ? (
            <View style={[styles.field, styles.question]}>
              <TextInput
                autoFocus
                value={text}
                onChangeText={setText}
                onSubmitEditing={() => actions.slice(-1).forEach(press)}
                accessibilityLabel={title}
                style={[
                  styles.input,
                  { color: colors.text, borderColor: colors.line, outlineColor: colors.accent },
                ]}
              />
              {field.ending ? (
                <Text style={[styles.actionText, { color: colors.soft }]}>{field.ending}</Text>
              ) : null}
            </View>
          ) : null}
          {content ? <View style={[styles.field, !title && styles.alone]}>{content}</View> : null}
          <ScrollView
            keyboardShouldPersistTaps="handled" // the first press counts, also above a keyboard
            style={[styles.actions, isSheet ? styles.pliant : styles.rigid]}
            contentContainerStyle={isRow && styles.row}
          >
            {listed.map((action, at) => (
              <Action
                key={at}
                action={action}
                colors={colors}
                tint={tint}
                place={isRow ? (at as 0 | 1) : undefined}
                press={() => press(action)}
              />
            ))}
          </ScrollView>
        </View>
        {cancel ? (
          <View style={card}>
            <Action action={cancel} colors={colors} tint={tint} press={() => press(cancel)} />
          </View>
        ) : null}
      </View>
    </Layer>
  );
}
