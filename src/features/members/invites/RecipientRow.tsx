/*
 * Draws the fields for one person to invite: name, address and, where kinds of members are
 * offered, a type picked from a sheet. The values belong to the parent: an edit goes up through
 * `onChange` and comes back as a new `recipient`. Local state holds no more than whether the sheet
 * is open. Wrong fields are told by `marks`, which also comes from outside.
 */
import { useRef, useState } from 'react';
import { StyleSheet, Text, type TextInput, View } from 'react-native';

import { t } from '@/config/languages/i18n';
import { formBox } from '@/kits/forms/boxedInput';
import { getInputPlaceholder } from '@/kits/forms/fields/placeholders';
import { getFormTheme } from '@/kits/forms/formThemes';
import { useTheme } from '@/store/useTheme';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { IconButton } from '@/ui/buttons/IconButton';
import { type ModalOption, OptionsModal } from '@/ui/filters/OptionsModal';
import { Icon } from '@/ui/icons/Icon';
import { Field, type FieldProps } from '@/ui/inputs/Field';
import { BottomSheetHeader } from '@/ui/sheets/BottomSheetHeader';

import type { Marks, Recipient } from './recipients';

interface Props {
  recipient: Recipient;
  marks?: Marks;
  types: readonly ModalOption[];
  /**
   * Carries just the field that changed; the parent must merge it into the row, or the other
   * values would be lost.
   */
  onChange(change: Partial<Recipient>): void;
  /**
   * Left out for a row that has to stay, which then shows no delete button.
   */
  onRemove?(): void;
}

/**
 * The order of props matters. Those before the spread are defaults, which is how the name field
 * gets `words` instead of `none`; those after it cannot be overridden by a caller. `isWrong` is
 * taken out so that it does not reach `Field`, while the address field's `ref` has to pass through
 * with the rest for focus to move there.
 */
function MarkedField({ isWrong, ...input }: FieldProps & { isWrong?: boolean }) {
  const { colors } = useTheme();
  return (
    <View>
      <Field
        isPlain
        autoCorrect={false}
        autoCapitalize="none"
        {...input}
        aria-invalid={isWrong}
        style={styles.input}
      />
      {isWrong ? (
        <View style={styles.mark}>
          <Icon fontIconName="exclamation" weight={400} size={22} tintColor={colors.warningColor} />
        </View>
      ) : null}
    </View>
  );
}

/** Somebody who is to be invited. */
export function RecipientRow({ recipient, marks, types, onChange, onRemove }: Props) {
  const { global, colors } = useTheme();
  const [isChoosing, setChoosing] = useState(false);
  // Lets the return key of the name field move on to the address. That field's `submitBehavior` of
  // `submit` reports the key without blurring, so the keyboard need not close in between.
  const email = useRef<TextInput>(null);
  const look = getFormTheme(colors);
  // Finds nothing when no option has the recipient's value, for instance while the types are still
  // loading; the placeholder and its colour are shown then.
  const chosen = types.find(({ value }) => value === recipient.profileType);
  // The one place that shuts the sheet, and it runs when `OptionsModal` asks for it. Picking an
  // option merely reports the value.
  const close = () => setChoosing(false);
  return (
    <View>
      <View style={styles.head}>
        <Text role="heading" style={global.itemTitle}>
          {t('emailInvites:recipientDetails')}
        </Text>
        {onRemove ? (
          <IconButton
            icon={{ fontIconName: 'trash', weight: 400 }}
            size={24}
            accessibilityLabel={t('common:delete')}
            tintColor={colors.warningColor}
            pressHandler={onRemove}
            touchableStyle={styles.remove}
          />
        ) : null}
      </View>
      <View style={formBox(look)}>
        <MarkedField
          value={recipient.name}
          placeholder={getInputPlaceholder(t('emailInvites:name'), undefined, t)}
          autoCapitalize="words"
          returnKeyType="next"
          submitBehavior="submit"
          onSubmitEditing={() => email.current?.focus()}
          onChangeText={name => onChange({ name })}
          isWrong={marks?.name}
        />
        <View style={global.separator} />
        <MarkedField
          ref={email}
          value={recipient.email}
          placeholder={getInputPlaceholder(t('emailInvites:email'), undefined, t)}
          keyboardType="email-address"
          onChangeText={text => onChange({ email: text })}
          isWrong={marks?.email}
        />
        {types.length > 0 ? (
          <AppTouchableOpacity
            role="button"
            onPress={() => setChoosing(true)}
            style={[styles.type, global.topBorder]}
          >
            <Text
              style={[
                global.formInputText,
                styles.typeText,
                { color: chosen ? look.textColor : look.placeholderColor },
              ]}
            >
              {chosen?.text ?? getInputPlaceholder(t('subFilter:member_type'), 'select', t)}
            </Text>
            <Icon fontIconName="angle-down" weight={300} tintColor={look.placeholderColor} />
          </AppTouchableOpacity>
        ) : null}
      </View>
      <OptionsModal
        visible={isChoosing}
        options={types}
        selectedOption={recipient.profileType}
        onRequestClose={close}
        onSelect={({ value }) => onChange({ profileType: value })}
        renderHeader={hide => (
          <BottomSheetHeader title={t('subFilter:member_type')} global={global} onClose={hide} />
        )}
      />
    </View>
  );
}

/**
 * The mark lies over the end of the input, so it lets touches through; otherwise a tap there would
 * not reach the field. `end` puts it on the left in right-to-left languages.
 */
const styles = StyleSheet.create({
  head: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', minHeight: 44 },
  remove: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
  input: { minHeight: 50, paddingHorizontal: 14 },
  mark: { position: 'absolute', end: 14, top: 0, bottom: 0, justifyContent: 'center', pointerEvents: 'none' },
  type: { flexDirection: 'row', alignItems: 'center', minHeight: 50, paddingHorizontal: 14 },
  typeText: { flex: 1 },
});
